namespace Client.Match.Timer;

public sealed record InitMatchTimerEvent(int DurationSeconds);

public sealed record UpdateMatchTimerEvent(int SecondsLeft);

public sealed record SetTimerVisibilityEvent(bool IsVisible);
