namespace Client.Server.Account;

/// <summary>Asks for the one-time code that was sent to an address.</summary>
public interface ICodeConfirmationModule
{
    /// <summary>What the player typed last.</summary>
    string CachedOTPCode { get; }

    /// <summary>Where the code was sent that the window asks for.</summary>
    string CachedEmailAddress { get; }

    /// <summary>An open window stays as it is: to show an error text, close it first.</summary>
    /// <param name="title">What the code is for.</param>
    /// <param name="email">Where it was sent.</param>
    /// <param name="onReturn">Back to the address.</param>
    /// <param name="onComplete">Does what the code is for.</param>
    /// <param name="errorText">Why the last code did not do; empty for the first one.</param>
    Task ShowCodeConfirmationWindow(string title, string email, Action onReturn, Func<Task> onComplete, string errorText);

    void HideConfirmationWindow();
}

public interface ICodeConfirmationModuleInternal
{
    /// <summary>The game's own server has no post: its letters lie in this folder. None for any other server.</summary>
    string? Mailbox { get; }

    Task Confirm(string code);

    void HideConfirmationWindow();

    /// <summary>Leads to a new account, when there is none for the address.</summary>
    void SwitchToRegister();

    /// <summary>Has another code sent to the same address.</summary>
    void SendNewCode();

    /// <summary>Back to the address.</summary>
    void Return();

    void OpenMailbox();
}
