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
        for (var i = 0; i < 60; i++)
        {
            world.Step();
        }

        effect.Stop();
        Assert.Equal((5, true), (effect.BornCount, effect.IsPlaying));
        for (var i = 0; i < 31; i++)
        {
            world.Step();
        }

        Assert.False(effect.IsPlaying);
    }
}
