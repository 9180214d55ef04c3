namespace Client.Features.Missions.Leagues;

/// <summary>The signs of the leagues, the lowest first.</summary>
public static class LeagueIcons
{
    private static readonly string[] Icons =
        ["league-curb", "league-alley", "league-court", "league-plaza", "league-city", "league-legend"];

    /// <summary>Beyond the highest league there is only the highest.</summary>
    public static string Of(int league) => Icons[Math.Clamp(league, 0, Icons.Length - 1)];
}
