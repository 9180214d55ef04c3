namespace Client.Features.Season.Inbox;

/// <summary>Prizes that the player has not collected in time.</summary>
public interface IInboxModule
{
    bool IsInboxOpen { get; }

    /// <summary>False when the server has no inbox to show, and when it is open already.</summary>
    Task<bool> OpenInbox();

    void CloseScene();
}

public interface IInboxModuleInternal
{
    void OnClaimAllButtonPressed();

    void ExitInbox();
}
