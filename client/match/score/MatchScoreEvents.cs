namespace Client.Match.Score;

public sealed record MatchScoreChangedEvent(string NewScore);
