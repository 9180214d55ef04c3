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

    /// <summary>Whether the user gets the athlete of their team who wins the ball.</summary>
    void SetAutoSelectionEnabled(bool isEnabled);

    void Setup();

    void Switch(bool isAutomatic);
}

/// <summary>What the ticker calls.</summary>
public interface IMatchSelectionModuleInternal
{
    void UpdateNextSwitchTarget();
}
