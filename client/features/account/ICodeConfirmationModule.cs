namespace Client.Features.Account;

/// <summary>Asks for the one-time code that was sent to an address.</summary>
public interface ICodeConfirmationModule
{
    /// <summary>What the player typed last.</summary>
    string CachedOTPCode { get; }

    /// <summary>Where the code was sent that the window asks for.</summary>
    string CachedEmailAddress { get; }

    /// <param name="title">What the code is for.</param>
    /// <param name="email">Where it was sent.</param>
    /// <param name="onReturn">Back to the address.</param>
    /// <param name="onComplete">Does what the code is for, and answers what to tell the player if that did not work.</param>
    Task ShowCodeConfirmationWindow(string title, string email, Action onReturn, Func<Action, Task<string?>> onComplete);

    void HideConfirmationWindow();
}

public interface ICodeConfirmationModuleInternal
{
    string Title { get; }

    string CachedEmailAddress { get; }

    /// <summary>The game's own server has no post: its letters lie on this computer.</summary>
    bool HasMailbox { get; }

    /// <returns>What to tell the player if it was not the code.</returns>
    Task<string?> Confirm(string code, Action tryAgain);

    /// <summary>Has another code sent to the same address.</summary>
    /// <returns>What to tell the player if that did not work.</returns>
    Task<string?> SendNewCode(Action tryAgain);

    /// <summary>Whoever has no account can make one instead.</summary>
    void SwitchToRegister();

    /// <summary>Back to the address.</summary>
    void Return();

    void HideConfirmationWindow();

    void OpenMailbox();
}
