using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Server.Rpc;

namespace Server.Accounts;

/// <summary>
/// One-time codes for e-mail addresses. Each is good for whoever has asked for it alone: so nobody can guess at another's code, nor use
/// up the owner's tries.
/// </summary>
public sealed class Codes(TimeProvider clock)
{
    public static readonly TimeSpan Life = TimeSpan.FromMinutes(5);

    private const int MostTries = 5;

    private readonly Dictionary<string, Issued> _codes = [];

    public (string Code, DateTimeOffset ExpiresAt) Issue(string address, string asker)
    {
        var now = clock.GetUtcNow();
        foreach (var (old, _) in _codes.Where(entry => entry.Value.ExpiresAt <= now).ToList())
        {
            _codes.Remove(old);
        }

        // Whoever asks once more, because no answer came, gets the same one: a second letter would void the first.
        var key = Key(address, asker);
        if (!_codes.TryGetValue(key, out var issued))
        {
            issued = _codes[key] = new Issued(RandomNumberGenerator.GetInt32(1_000_000).ToString("D6"), now + Life);
        }

        return (issued.Code, issued.ExpiresAt);
    }

    /// <summary>Uses up the right code, and refuses any other.</summary>
    public void Use(string address, string asker, string code)
    {
        var key = Key(address, asker);
        var issued = _codes.GetValueOrDefault(key);
        if (issued is not null && issued.Tries++ >= MostTries)
        {
            // Only the next code can be right.
            throw new RpcException(RpcErrorCode.TooManyCalls, "Too many tries");
        }

        if (issued is null
            || clock.GetUtcNow() >= issued.ExpiresAt
            || !CryptographicOperations.FixedTimeEquals(MemoryMarshal.AsBytes(issued.Code.AsSpan()), MemoryMarshal.AsBytes(code.AsSpan())))
        {
            throw new RpcException(RpcErrorCode.WrongCode, "Wrong code");
        }

        _codes.Remove(key);
    }

    private static string Key(string address, string asker) => $"{asker} {address}";

    private sealed record Issued(string Code, DateTimeOffset ExpiresAt)
    {
        public int Tries { get; set; }
    }
}
