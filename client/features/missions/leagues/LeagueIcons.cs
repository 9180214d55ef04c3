using Scene.Assets;

namespace Client.Features.Missions.Leagues;

/// <summary>The signs of the leagues, the lowest first.</summary>
/// <param name="LeagueIconsSimplified">As they stand everywhere.</param>
/// <param name="LeagueBgsSimplified">Behind the way to the next rank, in the lobby.</param>
/// <param name="LeagueBlackBgsSimplified">The same, where that way is still to go.</param>
public sealed record LobbyLeaguesSpriteContainerSO(
    List<string> LeagueIconsSimplified, List<string> LeagueBgsSimplified, List<string> LeagueBlackBgsSimplified)
    : IAsset<LobbyLeaguesSpriteContainerSO>
{
    public static string Folder => "game";

    public static string Extension => ".json";

    public static LobbyLeaguesSpriteContainerSO Shared => AssetStore.Shared.Need<LobbyLeaguesSpriteContainerSO>("LobbyLeaguesSpriteContainer");

    public static LobbyLeaguesSpriteContainerSO Read(AssetFile file) => file.ReadJson<LobbyLeaguesSpriteContainerSO>();
}

public static class LeagueIcons
{
    public static string Of(int league) => LobbyLeaguesSpriteContainerSO.Shared.LeagueIconsSimplified.OfLeague(league);

    /// <summary>Beyond the highest league there is only the highest.</summary>
    public static string OfLeague(this List<string> signs, int league) => signs[Math.Clamp(league, 0, signs.Count - 1)];
}
