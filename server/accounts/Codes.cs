using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Server.Rpc;

namespace Server.Accounts;

/// <summary>
/// One-time codes for e-mail addresses. Each is only good for the caller who has asked for it, so that no other caller can guess it
/// or use up the owner's tries.
/// </summary>
public sealed class Codes(TimeProvider clock)
{
    public static readonly TimeSpan Life = TimeSpan.FromMinutes(5);

    private const int Digits = 6;
    private const int MostTries = 5;

    private readonly Dictionary<string, Issued> _codes = [];

    public (string Code, DateTimeOffset ExpiresAt) Issue(string address, string asker)
    {
        var now = clock.GetUtcNow();
        foreach (var (old, _) in _codes.Where(entry => entry.Value.ExpiresAt <= now).ToList())
        {
            _codes.Remove(old);
        }

        // A repeated request, after a lost answer, gets the same code: a second letter would void the first.
        var key = Key(address, asker);
        if (!_codes.TryGetValue(key, out var issued) || issued.Purpose is not null)
        {
            issued = _codes[key] = new Issued(RandomNumberGenerator.GetInt32(1_000_000).ToString("D6"), now + Life);
        }

        return (issued.Code, issued.ExpiresAt);
    }

    /// <summary>
    /// Refuses all but the right code. That one is good for a single purpose, but for this one as long as it lasts: the answer to the first
    /// call may be lost, or what the call has changed may find no room on the disk.
    /// </summary>
    public void Use(string address, string asker, string code, string purpose)
    {
        var issued = _codes.GetValueOrDefault(Key(address, asker));

        // The game has a box for each digit, and shows nothing of what was typed after them.
        var typed = code.AsSpan(0, Math.Min(code.Length, Digits));
        if (issued?.WrongTries >= MostTries)
        {
            // Only the next code can be right.
            throw new RpcException(RpcErrorCode.TooManyCalls, "Too many tries");
        }

        if (issued is null
            || clock.GetUtcNow() >= issued.ExpiresAt
            || !CryptographicOperations.FixedTimeEquals(MemoryMarshal.AsBytes(issued.Code.AsSpan()), MemoryMarshal.AsBytes(typed))
            || (issued.Purpose ??= purpose) != purpose)
        {
            issued?.WrongTries += 1;
            throw new RpcException(RpcErrorCode.WrongCode, "Wrong code");
        }
    }

    private static string Key(string address, string asker) => $"{asker} {address}";

    private sealed record Issued(string Code, DateTimeOffset ExpiresAt)
    {
        public int WrongTries { get; set; }

        /// <summary>What it was used for, if it was.</summary>
        public string? Purpose { get; set; }
    }
}
