/*
 * Names the error codes that code compares answers with. ErrorData compares by code alone, so an
 * answer with code 3002 equals NotEnoughEnergy whatever its message says. Each entry therefore
 * needs a code of its own, and the texts here matter only where the client shows or logs them.
 */
namespace Client.Server;

/// <summary>The errors that features tell apart.</summary>
public static class ServerErrors
{
    /// <summary>
    /// ServerServiceClientStatic reports a failed connection with 502 too, so the error built from
    /// it equals this one.
    /// </summary>
    public static readonly ErrorData NoInternetConnection = new(502, "No Internet connection");
    public static readonly ErrorData SomethingWentWrong = new(400, "Something went wrong");
    public static readonly ErrorData CannotSave = new(507, "There is no room to save your progress.");
    /// <summary>
    /// The code that JSON-RPC 2.0 reserves for an internal error.
    /// </summary>
    public static readonly ErrorData InternalError = new(-32603, "The server could not do this.");
    public static readonly ErrorData MatchCannotBegin = new(3100, "The match cannot begin");
    public static readonly ErrorData MatchRefused = new(3101, "The server gives no match");
    public static readonly ErrorData NoMatchSummary = new(3102, "The match has ended without its summary");
    public static readonly ErrorData MatchSummaryIsNotReady = new(3000, "Match summary is not ready yet");
    public static readonly ErrorData NotEnoughEnergy = new(3002, "Not enough energy");
    public static readonly ErrorData InvalidPlayerIdentityNameError = new(3005, "Invalid profile nickname");
    public static readonly ErrorData MissingLegalUserConsent = new(3014, "Missing legal user consent");
    public static readonly ErrorData UnknownLogin = new(3015, "The server does not know this login");
    public static readonly ErrorData UnknownPurchase = new(3016, "Nobody has ever asked for this purchase");
    public static readonly ErrorData NotEnoughGemsError = new(12000, "Not enough balance");
}
