using System.Text;
using Newtonsoft.Json.Linq;
using Scene.Animation;
using Scene.Assets;
using Scene.Rendering;

namespace Tests.Content;

/// <summary>The art is made by scripts, and the game trusts the data beside it: both must tell the same.</summary>
public sealed class ArtTests
{
    private static readonly AssetStore Store = AssetStore.Shared;

    [Fact]
    public void The_athlete_has_every_clip_at_the_length_that_its_data_says()
    {
        var skeleton = Skeleton.Read("athlete.glb", File.ReadAllBytes(PathOf("models", "athlete.glb")));

        var wrong = Store.Need<ModelClips>("athlete").Clips.Values
            .Where(clip => MathF.Abs(skeleton.Length(clip.Name) - clip.Seconds) > 0.002f || clip.Contact >= clip.Seconds)
            .Select(clip => clip.Name);

        Assert.Empty(wrong);
    }

    [Fact]
    public void Every_athlete_and_every_skin_wears_hair_that_the_model_has()
    {
        var model = Encoding.UTF8.GetString(File.ReadAllBytes(PathOf("models", "athlete.glb")));

        var worn = JToken.Parse(File.ReadAllText(PathOf("game", "athletes.json")))
            .SelectTokens("$..look.hair")
            .Select(hair => (string)hair!)
            .ToHashSet();

        Assert.NotEmpty(worn);
        Assert.DoesNotContain(worn, hair => !model.Contains($"\"name\":\"{hair}\"", StringComparison.Ordinal));
    }

    [Fact]
    public void Every_part_of_a_flag_has_its_pictures_and_a_name_of_its_own()
    {
        var pictures = (JObject)JObject.Parse(File.ReadAllText(PathOf("flags", "icons.json")))["icons"]!;
        var flags = JObject.Parse(File.ReadAllText(PathOf("flags", "flags.json")));
        var names = new[] { "wings", "flags", "icons" }
            .SelectMany(kind => ((JObject)flags[kind]!).Properties().Select(part => part.Name))
            .ToList();

        // Stored flags join the names with colons.
        Assert.DoesNotContain(names, name => name.Contains(':'));
        Assert.Equal(names.Distinct(), names);
        Assert.DoesNotContain(flags.SelectTokens("$..picture"), picture => !pictures.ContainsKey((string)picture!));
    }

    private static string PathOf(string folder, string file) => Path.Combine(Store.Root, folder, file);
}
