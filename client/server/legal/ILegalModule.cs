namespace Client.Server.Legal;

public interface ILegalModule
{
    /// <summary>Whether the player accepted and the server took note of it.</summary>
    Task<bool> ShowTermsAndConditions(string loginToken, ErrorData refusal);
}

public interface ILegalModuleInternal
{
    void UserPressedOnTerms();

    void UserPressedOnPrivacy();
}
