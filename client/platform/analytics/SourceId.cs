namespace Client.Platform.Analytics;

/// <summary>The places from which players set out for somewhere else.</summary>
public sealed record SourceId(string Id)
{
    public static readonly SourceId FirstMatch = new("first-match");
    public static readonly SourceId RanksRoom = new("ranks_room");
    public static readonly SourceId Lineup = new("lineup");
    public static readonly SourceId SummaryScreen = new("summary_screen");
    public static readonly SourceId MatchSettings = new("settings_match");
    public static readonly SourceId Startup = new("startup");
    public static readonly SourceId Lobby = new("main_lobby");
    public static readonly SourceId MatchStart = new("match-started");
}
