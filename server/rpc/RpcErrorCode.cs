namespace Server.Rpc;

/// <summary>The codes that the client knows how to react to, and those of JSON-RPC itself.</summary>
public static class RpcErrorCode
{
    public const int NotJson = -32700;
    public const int InvalidRequest = -32600;
    public const int UnknownMethod = -32601;
    public const int InvalidParameters = -32602;
    public const int InternalError = -32603;

    public const int UnknownPlayer = 1;
    public const int WrongCode = 3;
    public const int EmailTaken = 7;
    public const int NoSession = 401;
    public const int Forbidden = 403;
    public const int OutdatedSignature = 409;
    public const int TooManyCalls = 429;
    public const int CannotSave = 507;
    public const int SummaryNotReady = 3000;
    public const int InvalidNickname = 3005;
    public const int MissingConsent = 3014;
    public const int UnknownLogin = 3015;
    public const int UnknownPurchase = 3016;
    public const int NotEnoughBalance = 12000;
}
