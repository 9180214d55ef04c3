namespace Client.Match.Score;

public sealed record MatchScoreChangedEvent(int Home, int Away)
{
    public string NewScore => $"{Home} - {Away}";
}
