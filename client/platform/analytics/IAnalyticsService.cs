namespace Client.Platform.Analytics;

/// <summary>The one entry through which features tell what the player does. It never fails towards them.</summary>
public interface IAnalyticsService
{
    void Track(IAnalyticEvent analyticEvent);

    /// <summary>Notes a long text that helps to find a fault, such as a whole board.</summary>
    void Log(string message);

    void SetUserID(string? userId);
}

public interface IAnalyticEvent
{
    string Name { get; }

    /// <summary>What the event says, in order. A parameter without a value is left out.</summary>
    IEnumerable<AnalyticParameter> Process(AnalyticsParameters parameters);
}

/// <param name="Name">The parameter's name.</param>
/// <param name="Value">A text, a number or a truth value, or none.</param>
public readonly record struct AnalyticParameter(string Name, object? Value);
