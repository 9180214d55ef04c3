namespace Client.Core.Tools;

/// <summary>What the login form accepts; the server knows better.</summary>
public static class UserIdentificationUtils
{
    public static bool IsValidEmail(string? text) => text?.Contains('@') == true;

    public static bool IsValidOTP(string? code) => code?.Length > 5;
}
