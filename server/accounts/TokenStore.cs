using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using Server.Storage;

namespace Server.Accounts;

public enum TokenKind
{
    Device = 1,
    Login = 2,
    Session = 3,
}

/// <summary>Tokens and the players for whom they stand. Only hashes are kept, so that a stolen file opens no account.</summary>
public sealed class TokenStore(Database database, TimeProvider clock)
{
    public string Issue(TokenKind kind, string player, TimeSpan life)
    {
        var token = Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(32));
        database.Execute(
            "INSERT INTO tokens (hash, kind, player, expires) VALUES (?1, ?2, ?3, ?4)",
            Hash(token),
            (int)kind,
            player,
            Now() + (long)life.TotalSeconds);
        return token;
    }

    /// <summary>The player of a token, or null. A new device has the player "".</summary>
    public string? Find(TokenKind kind, string token) =>
        (string?)database.Find("SELECT player FROM tokens WHERE hash = ?1 AND kind = ?2 AND expires > ?3", Hash(token), (int)kind, Now());

    public void Assign(string token, string player) =>
        database.Execute("UPDATE tokens SET player = ?2 WHERE hash = ?1", Hash(token), player);

    public void ForgetExpired() => database.Execute("DELETE FROM tokens WHERE expires <= ?1", Now());

    private static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    private long Now() => clock.GetUtcNow().ToUnixTimeSeconds();
}
