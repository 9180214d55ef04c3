using Server.Rpc;
using Server.Tables;

namespace Server.Matches;

/// <summary>The colours of all kits, for the client's record "teams". Its lists only grow, so they are sent once a session.</summary>
public static class KitColours
{
    private static readonly string[] Families = ["Blue", "Pink", "Yellow", "Orange", "Red"];

    public static ReadyJson Record(TeamTable teams) => new(Answer.ToJson(new
    {
        homeTeamColors = teams.Kits.Where(kit => kit.Id == teams.Home).Select(Colours),
        awayTeamColors = teams.Kits.Where(kit => kit.Id != teams.Home).Select(Colours),
    }));

    private static object Colours(Kit kit) => new
    {
        colorId = kit.Id,
        CurrentTeamColorType = Array.IndexOf(Families, kit.Family),
        UIPrimaryColor = kit.Primary,
        UISecondaryColor = kit.Secondary,
        UIWoldSpaceColor = kit.Marker ?? kit.Primary,

        // What is written on the second one is light.
        _sequenceColors = $"{kit.Primary}//{Darkest(kit)}//{kit.Shorts}//",
        EveryOtherRoleUniformColorData = Uniform(kit, kit.Primary, kit.Pattern),
        GKUniformColorData = Uniform(kit, kit.Keeper, "Plain"),
        TeamColors = new[] { new { ColorId = "primary", Color = kit.Primary }, new { ColorId = "secondary", Color = kit.Secondary } },
        TeamGradients = new[] { new { GradientId = "bright", Gradient = Gradient(kit.Secondary, kit.Primary) } },
    };

    private static string Darkest(Kit kit) => new[] { kit.Primary, kit.Secondary, kit.Shorts }.MinBy(
        color => Convert.FromHexString(color.TrimStart('#')).Sum(part => part))!;

    private static object Gradient(string from, string to) => new
    {
        colorKeys = new[] { new { color = from, time = 0f }, new { color = to, time = 1f } },
        alphaKeys = new[] { new { alpha = 1f, time = 0f } },
        mode = 0,
    };

    private static object Uniform(Kit kit, string shirt, string pattern) => new
    {
        ShirtColor = shirt,
        PatternColor = kit.Secondary,
        Pattern = pattern,
        EndsColor = kit.Secondary,
        ShortsColor = kit.Shorts,
        ShoesPrimaryColor = kit.Shoes,
        ShoesSecondaryColor = kit.Secondary,
    };
}
