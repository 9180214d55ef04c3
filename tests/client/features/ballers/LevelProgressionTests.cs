using Client.Features.Athletes;
using Client.Features.Ballers;
using Client.Features.Ballers.Views;
using Scene.Widgets;
using World = Scene.World;

namespace Tests.Client.Features.Ballers;

public sealed class LevelProgressionTests
{
    /// <summary>Both parts together take 1.2 seconds, each its share, and the full bar stands for a second in between.</summary>
    [Fact]
    public void The_way_to_the_next_level_fills_at_one_speed_over_the_end_of_a_level_and_tells_when_that_is_reached()
    {
        var world = new World();
        var way = world.Views.Create("baller_facts").GetComponentInChildren<GBBallerLevelProgression>()!;
        var label = way.SceneObject.Find("ballerLevelProgressionLabel")!.GetComponent<Label>()!;
        var isReached = false;
        way.SetLevelProgression(new XP(80, 100), On(level: 4));

        way.StartRoutine(way.PlayLevelProgression(new XP(30, 150), On(level: 5), () => isReached = true));

        Step(seconds: 0.4f);
        Assert.False(isReached);
        Assert.EndsWith("/ 100", label.Text);
        Step(seconds: 0.2f);
        Assert.True(isReached);
        Step(seconds: 0.8f);
        Assert.Equal("100 / 100", label.Text);
        Step(seconds: 0.5f);
        Assert.InRange(int.Parse(label.Text.Split(" / 150")[0]), 10, 25);
        Step(seconds: 0.5f);
        Assert.Equal("30 / 150", label.Text);

        void Step(float seconds) => world.Step((int)MathF.Round(seconds * 60f));
    }

    [Fact]
    public void On_the_highest_level_the_way_stays_full()
    {
        var world = new World();
        var way = world.Views.Create("baller_facts").GetComponentInChildren<GBBallerLevelProgression>()!;
        way.SetLevelProgression(new XP(80, 100), On(level: 29));

        way.StartRoutine(way.PlayLevelProgression(levelsXp: null, On(level: 30)));
        world.Step(240);

        Assert.Equal("100 / 100", way.SceneObject.Find("ballerLevelProgressionLabel")!.GetComponent<Label>()!.Text);
        Assert.True(way.SceneObject.IsActiveInHierarchy);
    }

    private static AthleteMetaData On(int level) =>
        new() { Level = level, CatalogData = new CatalogAthleteData { LevelData = new LevelData(1, 30) } };
}
