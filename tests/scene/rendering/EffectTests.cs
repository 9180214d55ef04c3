using Scene;
using Scene.Rendering;

namespace Tests.Scene.Rendering;

public sealed class EffectTests
{
    [Fact]
    public void Whoever_stops_an_effect_late_brings_no_new_particles()
    {
        var world = new World();
        var effect = world.Create("sparks").AddComponent<Effect>();
        effect.Definition = new EffectDefinition { Name = "sparks", Rate = 10f, Seconds = 0.5f, LifetimeMin = 1f, LifetimeMax = 1f };
        effect.Play();
        world.Step(60);

        effect.Stop();
        Assert.Equal((5, true), (effect.BornCount, effect.IsPlaying));
        world.Step(31);

        Assert.False(effect.IsPlaying);
    }
}
