namespace Server.Rpc;

/// <summary>
/// What the client sends back to do something that a scene has offered: "upgrade/ATHLETE/3" for instance. It says what and in which state
/// it was offered, and nothing about prices or rights: those are looked up when it comes back, so there is nothing to forge.
/// </summary>
public static class Signature
{
    private const char Separator = '/';

    public static string Of(string action, params ReadOnlySpan<object> subject) => string.Join(Separator, [action, .. subject]);

    /// <summary>The list of actions with its one entry, as scenes carry it.</summary>
    public static object[] Action(string action, params ReadOnlySpan<object> subject) => [new { action, sig = Of(action, subject) }];

    /// <summary>What the signature is about, if it is one for this action.</summary>
    public static string[]? Read(string signature, string action, int parts) =>
        signature.Split(Separator) is var all && all[0] == action && all.Length == parts + 1 ? all[1..] : null;
}
