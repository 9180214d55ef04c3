namespace Client.Server.Legal;

public interface ILegalModule
{
    /// <summary>Whether the player accepted and the server took note of it.</summary>
    Task<bool> ShowTermsAndConditions(string loginToken, ErrorData refusal);
}

public interface ILegalModuleInternal
{
    /// <summary>Empty where there is no such page.</summary>
    string TermsOfUseURL { get; }

    /// <inheritdoc cref="TermsOfUseURL"/>
    string PrivacyPolicyURL { get; }

    void UserPressedOnTerms();

    void UserPressedOnPrivacy();
}
