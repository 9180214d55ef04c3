namespace Client.Features.Ballers;

public sealed record SetBallersCollectionVisibilityEvent(bool IsVisible);

public sealed record CloseBallersCollectionEvent;

/// <summary>What a popup asks about, or what has just been done to an athlete.</summary>
public enum BallersCollectionActionType
{
    Upgrade = 0,

    /// <summary>A new skill is fused from its cards.</summary>
    Equip = 1,

    None = 2,
    ReplaceInLineup = 3,
    UpgradeAthlete = 4,
}

public sealed record ClosePopupEvent(BallersCollectionActionType PopupTypeToClose);
