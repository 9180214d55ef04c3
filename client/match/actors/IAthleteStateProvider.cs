using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Scene.Animation;
using Scene.Objects;

namespace Client.Match.Actors;

/// <summary>An athlete's body, as its states use it.</summary>
public interface IAthleteStateProvider
{
    string ID { get; }

    /// <summary>Enough of the id for people to tell athletes apart.</summary>
    string ShortID { get; }

    GBMatchBallActor Ball { get; }

    Transform Transform { get; }

    SceneObject SceneObject { get; }

    /// <summary>Where the ball lies while the athlete has it.</summary>
    SceneObject BallParent { get; }

    Animator Animator { get; }

    /// <summary>Sets a trigger of the animator and takes back all others, so that the last one of a step counts.</summary>
    void SetAnimatorTrigger(string trigger);

    void SetAnimatorBool(string name, bool value);

    bool GetAnimatorBool(string name);

    void ResetAnimatorTriggers();

    /// <summary>Takes a ball on its way into the hands.</summary>
    void CatchBall();

    /// <summary>A caught ball is in play again.</summary>
    void ReleaseBall();

    /// <param name="angle">For clips that show several.</param>
    void SetDirectionAngle(float angle);

    /// <summary>The name of what the animator shows.</summary>
    string? GetCurrentAnimationStateHash();

    /// <summary>Where a joint of the figure is now.</summary>
    WorldPositionData GetBodyPart(BodyPart part);

    /// <summary>One step of the way.</summary>
    /// <param name="direction">Of length 1.</param>
    /// <param name="speed">Units a second.</param>
    void MoveToDirection(Vector3 direction, float speed);

    /// <summary>Turns by a share of an angle.</summary>
    /// <param name="angle">Degrees, clockwise from above.</param>
    /// <param name="speed">How many times that angle a second.</param>
    void Rotate(float angle, float speed);

    /// <param name="targetRotation">Where to look in the end.</param>
    /// <param name="speed">Degrees a second.</param>
    void Rotate(Quaternion targetRotation, float speed);

    void SetTrailEnabled(bool isEnabled);

    /// <summary>Shows another clip wherever the athlete's animator names this one.</summary>
    void OverrideAnimation(string clip, string clipName, bool overrideMetaIdle = false);
}
