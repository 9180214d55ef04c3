namespace Client.Server.Account;

/// <summary>Brings back the progress that belongs to an e-mail address.</summary>
public interface ILoginModule
{
    /// <param name="source">From where the player comes, for the reports; empty where that is known already.</param>
    Task ShowLoginWindow(string source);
}

public interface ILoginModuleInternal : IEmailModuleInternal
{
    void SwitchToRegister();

    void HideLoginWindow();
}
