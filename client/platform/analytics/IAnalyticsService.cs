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

    /// <summary>What the event says, in order. Those without a value are not sent.</summary>
    IEnumerable<IAnalyticParameter> Process(AnalyticsParameters parameters);
}

public interface IAnalyticParameter
{
    string Name { get; }

    /// <summary>A text, a number or a truth value, or none.</summary>
    object? Value { get; }
}

public sealed record GenericAnalyticParameter(string Name, object? Value) : IAnalyticParameter;

/// <summary>Brings all of it to where it is read.</summary>
public interface IAnalyticTransport
{
    /// <param name="analyticEvent">What has happened.</param>
    /// <param name="eventParameters">What it says.</param>
    /// <param name="generalParameters">What is known of the player.</param>
    void Trigger(
        IAnalyticEvent analyticEvent,
        IEnumerable<IAnalyticParameter> eventParameters,
        IEnumerable<IAnalyticParameter> generalParameters);

    void SetUserID(string? userId);

    void Log(string message);
}
