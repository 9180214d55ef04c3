namespace Client.Features.Lobby.Identity;

/// <summary>The player's name and flag. Flags are painted from their signatures, so a signature is all that a picture needs.</summary>
public interface IPlayerIdentityModule
{
    string HomeFlagSprite { get; }

    string AwayFlagSprite { get; }

    bool IdentityIsSetup { get; }

    string PlayerName { get; }

    bool IsOpened { get; }

    /// <summary>An opponent's flag; an empty signature is given a random one.</summary>
    Task<string?> GetAwayFlagSprite(string flagSignature);

    Task OpenPlayerIdentityPopup(bool showCoach);

    Task CreatePlayerFlag();

    void ClosePopup();
}

/// <summary>For the window in which both are chosen.</summary>
public interface IPlayerIdentityModuleInternal
{
    Task IdentitySubmission(string playerName, string flagSignature);

    void OnPopupClosed();
}
