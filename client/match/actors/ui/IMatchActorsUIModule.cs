using System.Numerics;
using Client.Match.Teams;

namespace Client.Match.Actors.Ui;

/// <summary>When the stamina bar below the user's athlete shows.</summary>
public enum StaminaViewMode
{
    Undefined = 0,
    HideWhenFull = 1,
    Visible = 2,
    NotVisible = 3,
}

/// <summary>How high a marker floats over its athlete.</summary>
public enum PointerOffsetType
{
    Default = 0,
    StaminaOn = 1,
}

/// <summary>The markers that float over the pitch: whom the user controls, who has the ball, and where a lesson points.</summary>
public interface IMatchActorsUIModule
{
    Task Setup();

    void UpdateStamina(StaminaViewMode mode);

    /// <summary>Marks the athlete of interest of a side.</summary>
    void UpdatePointer(string actorId, TeamSide side, int level);

    /// <summary>A side without colours keeps those that it has.</summary>
    void SetPointerColors(TeamColorData? homeColor, TeamColorData? awayColor);

    void HidePointer(TeamSide side);

    void SetOffset(PointerOffsetType type);

    /// <summary>Shows the stamina bar exactly while the user's athlete sprints.</summary>
    void CheckStaminaView();

    void ShowTarget(string athlete, bool showInFov);

    void ShowTarget(Vector3 position, bool showInFov);

    void DisableTarget();
}
