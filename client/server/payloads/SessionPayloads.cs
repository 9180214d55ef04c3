using Client.Core.Tools;
using Client.Platform;
using Client.Server.Legal;
using Client.Server.Session;

namespace Client.Server.Payloads;

public sealed class GenerateDeviceTokenPayloadData : PayloadData
{
    public override string MethodName => Methods.GenerateDeviceToken;
}

public sealed class CreateEmailOTPPayloadData : PayloadData
{
    public CreateEmailOTPPayloadData(string email) => Parameters["email"] = email;

    public override string MethodName => Methods.CreateEmailOtp;
}

/// <summary>Ties an address to the account that plays; a login names the version too.</summary>
public sealed class AttachEmailPayloadData : PayloadData
{
    public AttachEmailPayloadData(string otp, string email)
    {
        Parameters["otp"] = otp;
        Parameters["email"] = email;
    }

    public override string MethodName => Methods.LoginWithEmail;
}

public sealed class CreateSessionPayloadData : PayloadData
{
    public CreateSessionPayloadData(string loginToken, string version, string platform)
    {
        Parameters["loginToken"] = loginToken;
        Parameters["version"] = version;
        Parameters["platform"] = platform;
        Parameters["isDebug"] = false;
    }

    public override string MethodName => Methods.CreateSession;
}

public sealed class LoginWithDeviceTokenPayloadData : PayloadData
{
    public LoginWithDeviceTokenPayloadData(UserIdentifiers identifiers)
    {
        Parameters["identifiers"] = identifiers;
        Parameters["version"] = Utils.ConvertApplicationVersionToDottedString(PlatformUtils.ApplicationVersion);
        Parameters["platform"] = PlatformUtils.GetPlatform();
    }

    public override string MethodName => Methods.LoginWithIdentifiers;
}

public sealed class LoginWithEmailOTPPayloadData : PayloadData
{
    public LoginWithEmailOTPPayloadData(string email, string otp)
    {
        Parameters["email"] = email;
        Parameters["otp"] = otp;
        Parameters["version"] = Utils.ConvertApplicationVersionToDottedString(PlatformUtils.ApplicationVersion);
        Parameters["platform"] = PlatformUtils.GetPlatform();
    }

    public override string MethodName => Methods.LoginWithEmail;
}

public sealed class UserConsentPayloadData : PayloadData
{
    public UserConsentPayloadData(string loginToken, LegalConsentData consent)
    {
        Parameters["pid"] = consent.Pid;
        Parameters["loginToken"] = loginToken;
        Parameters["documents"] = consent.DocumentsList;
    }

    public override string MethodName => Methods.UpdateUserConsent;
}
