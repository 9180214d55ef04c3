using System.Numerics;
using Client.Match.Bridge;
using Scene.Rendering;

namespace Client.Match.Actors.Ui;

/// <summary>What the markers ask for while they follow the play.</summary>
public interface IMatchActorsUIModuleInternal
{
    Camera MatchCamera { get; }

    string? GetSelectedAthlete();

    Vector3 GetAthletePosition(string athleteId);

    Vector3 GetAthletePosition(string athleteId, BodyPart part);

    float GetMaxStamina();

    /// <summary>What the selected athlete has left, in the measure of <see cref="GetMaxStamina"/>.</summary>
    float GetStamina();

    void SetOffset(PointerOffsetType type);

    /// <summary>The user's athletes in the field, without the goalkeeper.</summary>
    IEnumerable<AthleteModel> GetOutfielders();

    /// <summary>To whom the ball flies, or would fly if the user passed now.</summary>
    PassTarget? GetPassTarget();

    /// <summary>Where the ball would go, while the user holds the pass key.</summary>
    PassAim? GetPassAim();
}

/// <param name="AthleteId">Who gets the ball.</param>
/// <param name="IsOnItsWay">Whether the pass has been played.</param>
public readonly record struct PassTarget(string AthleteId, bool IsOnItsWay);

/// <param name="From">Where the passer stands.</param>
/// <param name="Direction">Where the passer looks: x right, y up the pitch.</param>
/// <param name="Reach">How far the ball would go.</param>
public readonly record struct PassAim(Vector3 From, Vector2 Direction, float Reach);
