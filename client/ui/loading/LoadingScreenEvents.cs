using Client.Platform.Analytics;

namespace Client.Ui.Loading;

/// <param name="ScreenType">Which one.</param>
/// <param name="Source">Where the player comes from, for analytics.</param>
/// <param name="Destination">Where it leads.</param>
/// <param name="Duration">Seconds in which the bar fills once.</param>
public sealed record ShowLoadingScreenEvent(
    LoadingScreenType ScreenType = LoadingScreenType.Lobby,
    string Source = "Unknown",
    string Destination = "Unknown",
    float Duration = 2f);

public sealed record SetLoadingProgressBarVisibilityEvent(bool IsVisible);

public sealed class LoadingUserExperienceStartedAnalyticEvent(string source, string destination) : IAnalyticEvent
{
    public string Name => "loading_user_experience_started";

    public IEnumerable<AnalyticParameter> Process(AnalyticsParameters parameters) =>
        [new("surface_point", source), new("destination", destination)];
}

/// <param name="source">Where the player came from.</param>
/// <param name="destination">Where it has led.</param>
/// <param name="time">How long it took.</param>
public sealed class LoadingUserExperienceFinishedAnalyticEvent(string source, string destination, TimeSpan time) : IAnalyticEvent
{
    public string Name => "loading_user_experience_finished";

    public IEnumerable<AnalyticParameter> Process(AnalyticsParameters parameters) =>
        [new("surface_point", source), new("destination", destination), new("load_time", (int)Math.Round(time.TotalSeconds))];
}
