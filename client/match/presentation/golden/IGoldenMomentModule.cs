using Client.Ui.Sound;
using Scene.Objects;

namespace Client.Match.Presentation.Golden;

/// <summary>Makes a moment of a long special shot: another camera, and slow motion.</summary>
public interface IGoldenMomentModule
{
    /// <param name="distance">The shot's length, in units of the world.</param>
    /// <param name="side">Who shoots.</param>
    /// <param name="kickDelay">Seconds until the foot meets the ball.</param>
    void CheckForTrigger(float distance, TeamSide side, float kickDelay);

    /// <summary>The shot is over. Without a moment under way nothing happens.</summary>
    Task End(bool goal);
}

public interface IGoldenMomentModuleInternal
{
    /// <summary>What the match camera hangs on: its rig, or the stage of a cutscene.</summary>
    SceneObject? MatchCameraPlace { get; }

    void PlayEffectSound(BaseSoundDesign sound);
}
