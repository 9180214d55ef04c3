using System.Security.Cryptography;
using Server.Storage;

namespace Server.Accounts;

/// <summary>One-time codes by e-mail address. A few wrong ones, and the address has to wait.</summary>
public sealed class CodeStore(Database database, TimeProvider clock)
{
    private const int MostTries = 5;
    private static readonly TimeSpan Life = TimeSpan.FromMinutes(10);

    public (string Code, DateTime ExpiresAt) Issue(string address)
    {
        var code = RandomNumberGenerator.GetInt32(1_000_000).ToString("D6");
        var expiresAt = clock.GetUtcNow() + Life;
        ForgetExpired();

        // Wrong tries stay: a new code may not open the door for more guesses.
        database.Execute(
            "INSERT INTO codes (address, hash, expires, tries) VALUES (?1, ?2, ?3, 0) ON CONFLICT DO UPDATE SET hash = ?2, expires = ?3",
            address, TokenStore.Hash(code), expiresAt.ToUnixTimeSeconds());
        return (code, expiresAt.UtcDateTime);
    }

    /// <summary>True once for the right code.</summary>
    public bool Use(string address, string code)
    {
        ForgetExpired();
        if (database.FindRow("SELECT hash, tries FROM codes WHERE address = ?1", address) is not [byte[] hash, long tries]
            || tries >= MostTries)
        {
            return false;
        }

        if (!CryptographicOperations.FixedTimeEquals(hash, TokenStore.Hash(code)))
        {
            database.Execute("UPDATE codes SET tries = tries + 1 WHERE address = ?1", address);
            return false;
        }

        database.Execute("DELETE FROM codes WHERE address = ?1", address);
        return true;
    }

    private void ForgetExpired() => database.Execute("DELETE FROM codes WHERE expires <= ?1", clock.GetUtcNow().ToUnixTimeSeconds());
}
