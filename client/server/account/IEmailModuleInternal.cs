namespace Client.Server.Account;

/// <summary>What a window that asks for an address calls.</summary>
public interface IEmailModuleInternal
{
    /// <summary>The address that was typed last in this window or, before there is one, in the other.</summary>
    string KnownEmail { get; }

    /// <summary>Has a code sent to an address and asks for it.</summary>
    Task CreateLoginOtp(string email);
}
