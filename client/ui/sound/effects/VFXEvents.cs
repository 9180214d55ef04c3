using System.Numerics;
using Client.Match.Teams;
using Scene.Objects;

namespace Client.Ui.Sound.Effects;

/// <summary>Whom a message is for: sounds and effects hear the same bus.</summary>
public enum SoundVFXType
{
    Sound = 0,
    VFX = 1,
    UIVFX = 2,
}

/// <summary>An effect will be needed soon.</summary>
/// <param name="Type">Only effects are kept ready.</param>
/// <param name="Name">The effect's view.</param>
public sealed record SetupSoundVFXEvent(SoundVFXType Type, string Name);

/// <summary>Asks for an effect, which <see cref="TransferVFXEvent"/> hands over.</summary>
/// <param name="Type">Only effects are handed over.</param>
/// <param name="Name">The effect's view.</param>
public record PlaySoundVFXEvent(SoundVFXType Type, string Name);

/// <summary>Here is an effect for the place that waits for one of that name.</summary>
public sealed record TransferVFXEvent(string VFXName, GBVFXController Controller);

/// <summary>Lets an effect play.</summary>
public sealed record PlaySoundVFXAtEvent(string Name) : PlaySoundVFXEvent(SoundVFXType.VFX, Name)
{
    /// <summary>Should it be gone already, the effect plays where it was.</summary>
    public SceneObject? AtTransform
    {
        get;
        init
        {
            field = value;
            AtPosition = value?.Transform.Position ?? AtPosition;
        }
    }

    /// <summary>The other end of what the effect is about. None of those that there are goes there.</summary>
    public SceneObject? ToTransform { get; init; }

    /// <summary>Whether it goes where its place goes.</summary>
    public bool AttachToTransform { get; init; }

    /// <summary>Whether an effect that can is to play in front of the interface, over its place as the player sees it.</summary>
    public bool IsInUI { get; init; }

    /// <summary>In the world, when there is no object to play at.</summary>
    public Vector3 AtPosition { get; init; }

    public Vector3 PositionOffset { get; init; }

    /// <summary>In degrees.</summary>
    public Vector3 RotationOffset { get; init; }

    public TeamColorData? ColorData { get; init; }

    /// <summary>The athlete whose buff the effect shows.</summary>
    public string? QuimboId { get; init; }

    /// <summary>The buff that the effect shows.</summary>
    public string? EffectId { get; init; }
}

/// <param name="Type">Whether sounds or effects are to end.</param>
/// <param name="Name">The key of the effects, or the name of the sounds' objects.</param>
public sealed record StopSoundVFXEvent(SoundVFXType Type, string Name);

/// <summary>An athlete's buff is over, and so is the effect that showed it.</summary>
public sealed record StopVFXEvent(string VFXId, string QuimboId, string EffectId);

/// <summary>All effects go at once.</summary>
public sealed record EndAllVFX;
