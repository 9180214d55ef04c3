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
    public static readonly TimeSpan Life = TimeSpan.FromMinutes(10);

    private const int MostTries = 5;

    private readonly Dictionary<string, (string Code, DateTimeOffset ExpiresAt)> _codes = [];
    private readonly Limit _tries = new(MostTries, Life, clock);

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
            issued = _codes[key] = (RandomNumberGenerator.GetInt32(1_000_000).ToString("D6"), now + Life);
        }

        return issued;
    }

    /// <summary>True once for the right code.</summary>
    public bool Use(string address, string asker, string code)
    {
        var key = Key(address, asker);
        return _tries.Allows(key)
            && _codes.TryGetValue(key, out var issued)
            && CryptographicOperations.FixedTimeEquals(MemoryMarshal.AsBytes(issued.Code.AsSpan()), MemoryMarshal.AsBytes(code.AsSpan()))
            && clock.GetUtcNow() < issued.ExpiresAt
            && _codes.Remove(key);
    }

    private static string Key(string address, string asker) => $"{asker} {address}";
}
