using Scene;
using Server.Tables;
using Sixaside.Samples;
using Sixaside.Stadium;

namespace Tests.Content.Game;

/// <summary>One glance must tell who is who, also for somebody who sees no red or green: only how light things are counts here.</summary>
public sealed class KitTests
{
    private static readonly TeamTable Teams = TableFile.Read<TeamTable>(ShippedMatches.ContentFolder, "teams.json");

    [Fact]
    public void Every_kit_stands_out_from_every_paint_of_the_court()
    {
        var paints = new[] { CourtColours.Home, CourtColours.Away }.SelectMany(half => new[] { half.Field, half.Band, half.Box });
        var lightest = paints.Max(paint => Enumerable.Range(-28, 57).Max(x => LightnessUnderFloodlight(paint, x)));

        Assert.All(Teams.Kits, kit =>
        {
            // Shirt or shorts: somebody in a middling shirt is told by the other half of him.
            Assert.True(Contrast(Math.Max(Lightness(kit.Primary), Lightness(kit.Shorts)), lightest) > 3, kit.Id);
            Assert.True(Contrast(Math.Max(Lightness(kit.Keeper), Lightness(kit.Shorts)), lightest) > 2.5, $"{kit.Id}, goalkeeper");
            Assert.True(Lightness(kit.Primary) > lightest, $"{kit.Id}, shirt");
        });
    }

    [Fact]
    public void The_players_team_is_dark_over_light_and_every_rival_light_over_dark()
    {
        var own = Teams.Kits.Single(kit => kit.Id == Teams.Home);

        Assert.All(Teams.Kits.Where(kit => kit != own), rival =>
        {
            Assert.True(Contrast(Lightness(rival.Primary), Lightness(own.Primary)) > 2.8, $"shirts of {rival.Id}");
            Assert.True(Contrast(Lightness(own.Shorts), Lightness(rival.Shorts)) > 4.5, $"shorts of {rival.Id}");
            Assert.NotEqual(own.Pattern, rival.Pattern);
        });
    }

    private static double Contrast(double lighter, double darker) => (lighter + 0.05) / (darker + 0.05);

    private static double Lightness(string name)
    {
        var color = Color.Parse(name);
        return Lightness(color.R, color.G, color.B);
    }

    private static double LightnessUnderFloodlight(Raylib_cs.Color paint, float x)
    {
        var (r, g, b) = ((float)paint.R, (float)paint.G, (float)paint.B);
        foreach (var (middle, radius, light) in CourtColours.Pools)
        {
            var share = Math.Max(1f - (Math.Abs(x - middle) / radius), 0f);
            (r, g, b) = (r + (light.R * share), g + (light.G * share), b + (light.B * share));
        }

        return Lightness(r / 255f, g / 255f, b / 255f);
    }

    /// <summary>As eyes have it: green counts most, blue hardly.</summary>
    private static double Lightness(float r, float g, float b) => (0.2126 * Linear(r)) + (0.7152 * Linear(g)) + (0.0722 * Linear(b));

    private static double Linear(float part) => part <= 0.04045f ? part / 12.92 : Math.Pow((part + 0.055) / 1.055, 2.4);
}
