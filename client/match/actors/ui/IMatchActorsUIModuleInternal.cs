using System.Numerics;
using Scene.Rendering;

namespace Client.Match.Actors.Ui;

/// <summary>What the markers ask for while they follow the play.</summary>
public interface IMatchActorsUIModuleInternal
{
    Camera MatchCamera { get; }

    Camera UICamera { get; }

    string? GetSelectedAthlete();

    Vector3 GetAthletePosition(string athleteId);

    Vector3 GetAthletePosition(string athleteId, BodyPart part);

    float GetMaxStamina();

    /// <summary>What the selected athlete has left, in the measure of <see cref="GetMaxStamina"/>.</summary>
    float GetStamina();

    void SetOffset(PointerOffsetType type);
}
