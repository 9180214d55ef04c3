namespace Client.Server.Account;

/// <summary>What a window that asks for an address calls.</summary>
public interface IEmailModuleInternal
{
    /// <summary>Accounts of the game's own server can be opened on this computer alone.</summary>
    bool IsServerHere { get; }

    /// <summary>The address that was typed last.</summary>
    string? CachedEmail { get; }

    /// <summary>Has a code sent to an address and asks for it.</summary>
    Task CreateLoginOtp(string email);
}
