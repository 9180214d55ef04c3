using Client.Match.Bridge;

namespace Client.Match.Selection;

/// <summary>Knows which athlete the user controls.</summary>
public interface IMatchSelectionModule
{
    AthleteModel? SelectedActor { get; }

    /// <summary>Whether the user's athlete has the ball.</summary>
    bool HasBall { get; }

    void SelectClosestToBall();

    void Select(string athleteId);

    void Setup();

    void Switch(bool isAutomatic);
}

/// <summary>What the ticker calls.</summary>
public interface IMatchSelectionModuleInternal
{
    void UpdateNextSwitchTarget();
}
