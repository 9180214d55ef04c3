namespace Client.Server.Account;

/// <summary>Gives the player's progress an e-mail address, by which it can be brought back on any computer.</summary>
public interface IRegisterModule
{
    /// <inheritdoc cref="ILoginModule.ShowLoginWindow"/>
    Task ShowRegisterWindow(string source);
}

public interface IRegisterModuleInternal : IEmailModuleInternal
{
    /// <summary>Empty where there is no such page.</summary>
    string TermsOfServiceLink { get; }

    /// <inheritdoc cref="TermsOfServiceLink"/>
    string PrivacyPolicyLink { get; }

    void SwitchToLogin();

    void HideRegisterWindow();

    void OpenLink(string link);
}
