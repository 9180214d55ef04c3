using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Server.Rpc;

namespace Server.Accounts;

/// <summary>
/// One-time codes for e-mail addresses. Each is only good for the caller who has asked for it, so that no other caller can guess it
/// or use up its tries.
/// </summary>
/// <param name="mostOfCaller">How many letters a caller can ask for each hour, and how many wrong codes they have each day.</param>
/// <param name="clock">The server's.</param>
public sealed class Codes(int mostOfCaller, TimeProvider clock)
{
    public static readonly TimeSpan Life = TimeSpan.FromMinutes(5);

    private const int Digits = 6;
    private const int MostTries = 5;
    private const int MostLetters = 30;

    // Whoever has thousands of network addresses is as many callers, and would find one of a million codes. So the owner, too, has to wait
    // for a try to come back.
    private const int MostWrongTries = 30;

    private readonly Dictionary<string, Issued> _codes = [];
    private readonly Limit _lettersTo = new(MostLetters, TimeSpan.FromHours(1), clock);
    private readonly Limit _lettersBy = new(mostOfCaller, TimeSpan.FromHours(1), clock);
    private readonly Limit _wrongTriesAt = new(MostWrongTries, TimeSpan.FromDays(1), clock);
    private readonly Limit _wrongTriesBy = new(mostOfCaller, TimeSpan.FromDays(1), clock);

    // Many may share a caller's address. Who types the same code wrong again and again leaves the others a first try of theirs.
    private readonly Limit _repeatsBy = new(mostOfCaller / 2, TimeSpan.FromDays(1), clock);

    /// <summary>
    /// Makes a code and sends it. As long as it holds, whoever asks again, after a lost answer for instance, gets no other: a second letter
    /// would void the first.
    /// </summary>
    /// <returns>Until when it holds.</returns>
    public DateTimeOffset Issue(string address, string asker, Action<string, DateTimeOffset> send)
    {
        var (key, now) = (Key(address, asker), clock.GetUtcNow());
        if (_codes.TryGetValue(key, out var last) && last.Purpose is null && now < last.ExpiresAt)
        {
            return last.ExpiresAt;
        }

        if (!_lettersBy.Allows(asker) || !_lettersTo.Allows(address))
        {
            throw new RpcException(RpcErrorCode.TooManyCalls, "Too many codes. Try again later.");
        }

        var issued = new Issued(RandomNumberGenerator.GetInt32(1_000_000).ToString("D6"), now + Life);
        send(issued.Code, issued.ExpiresAt);
        _codes[key] = issued;
        return issued.ExpiresAt;
    }

    /// <summary>
    /// Refuses all but the right code, and after too many wrong ones that as well. It is good for a single purpose, but for this one as long
    /// as it lasts: the answer to the first call may be lost, or what the call has changed may find no room on the disk.
    /// </summary>
    public void Use(string address, string asker, string code, string purpose)
    {
        var issued = _codes.GetValueOrDefault(Key(address, asker));

        // The game has a box for each digit, and shows nothing of what was typed after them.
        var typed = code.AsSpan(0, Math.Min(code.Length, Digits));
        if (issued?.WrongTries >= MostTries || _wrongTriesAt.IsReached(address) || _wrongTriesBy.IsReached(asker)
            || (issued?.WrongTries > 0 && _repeatsBy.IsReached(asker)))
        {
            throw new RpcException(RpcErrorCode.TooManyCalls, "Too many tries");
        }

        if (issued is null
            || clock.GetUtcNow() >= issued.ExpiresAt
            || !CryptographicOperations.FixedTimeEquals(MemoryMarshal.AsBytes(issued.Code.AsSpan()), MemoryMarshal.AsBytes(typed))
            || (issued.Purpose ??= purpose) != purpose)
        {
            if (issued is not null)
            {
                if (issued.WrongTries++ > 0)
                {
                    _repeatsBy.Count(asker);
                }

                _wrongTriesAt.Count(address);
                _wrongTriesBy.Count(asker);
            }

            throw new RpcException(RpcErrorCode.WrongCode, "Wrong code");
        }
    }

    public void ForgetExpired()
    {
        var now = clock.GetUtcNow();
        foreach (var (key, issued) in _codes)
        {
            if (issued.ExpiresAt <= now)
            {
                _codes.Remove(key);
            }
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
