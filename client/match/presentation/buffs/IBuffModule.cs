using Client.Match.Bridge;
using Scene.Objects;
using Scene.Rendering;

namespace Client.Match.Presentation.Buffs;

/// <summary>Shows which athletes are stronger or weaker for a time.</summary>
public interface IBuffModule
{
    /// <summary>A new match begins without any.</summary>
    Task Setup();
}

/// <summary>What the athletes' views ask for.</summary>
public interface IBuffModuleInternal
{
    Camera MatchCamera { get; }

    /// <summary>Lets an athlete have an effect for as long as the buff lasts.</summary>
    void PlayEffect(string vfx, SceneObject athlete, BuffData buff);
}
