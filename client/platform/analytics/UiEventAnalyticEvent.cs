namespace Client.Platform.Analytics;

/// <summary>The player used a control that is worth counting.</summary>
public sealed class UiEventAnalyticEvent(string context) : IAnalyticEvent
{
    public string Name => "ui_event";

    public IEnumerable<AnalyticParameter> Process(AnalyticsParameters parameters) => [new("context", context)];
}

public sealed class GameSessionStartAnalyticEvent : IAnalyticEvent
{
    public string Name => "game_session_start";

    public IEnumerable<AnalyticParameter> Process(AnalyticsParameters parameters) => [];
}

public sealed class OutOfEnergyAnalyticEvent : IAnalyticEvent
{
    public string Name => "out_of_energy";

    public IEnumerable<AnalyticParameter> Process(AnalyticsParameters parameters) => [];
}
