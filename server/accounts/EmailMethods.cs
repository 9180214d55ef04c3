using System.Net.Mail;
using Server.Players;
using Server.Rpc;
using Server.Storage;

namespace Server.Accounts;

/// <summary>An e-mail address brings a player back on another device.</summary>
public sealed class EmailMethods(
    GameServerOptions options, Database database, PlayerStore players, AccountMethods accounts)
{
    private readonly Codes _codes = new(options.GuestCalls, options.Clock);
    private readonly Limit _tidying = new(1, TimeSpan.FromMinutes(1), options.Clock);

    /// <summary>Sends a code to any address, known or not: otherwise strangers could find out who plays.</summary>
    public Answer CreateCode(RpcRequest request)
    {
        var address = Address(request.Parameters);
        var expiresAt = _codes.Issue(address, request.Sender, (code, expiresAt) => Post(address, code, expiresAt));
        return new Answer { ["otp"] = new { expiresAt = expiresAt.UtcDateTime, id = Guid.NewGuid().ToString() } };
    }

    /// <summary>Signs in, or adds an address to the running player. Only a call that signs in sends the game's version.</summary>
    public Answer Login(RpcRequest request)
    {
        var address = Address(request.Parameters);
        var isSigningIn = request.Parameters.Has("version");
        var player = isSigningIn ? null : accounts.PlayerOfSession(request);
        _codes.Use(address, request.Sender, request.Parameters.Text("otp"), purpose: player ?? "sign in");
        var owner = (string?)database.Find("SELECT player FROM emails WHERE address = ?1", address);
        if (player is null)
        {
            return accounts.Login(owner ?? throw new RpcException(RpcErrorCode.UnknownPlayer, "Player not found"));
        }

        if (owner is not null && owner != player)
        {
            throw new RpcException(RpcErrorCode.EmailTaken, "Email already registered");
        }

        database.Execute("DELETE FROM emails WHERE player = ?1", player);
        database.Execute("INSERT INTO emails (address, player) VALUES (?1, ?2)", address, player);
        players.Change(player, state => state.Email = address);
        return accounts.Login(player);
    }

    /// <summary>There is no post on this machine, so letters go to a folder beside the players' data until their codes expire.</summary>
    private void Post(string address, string code, DateTimeOffset expiresAt)
    {
        const string Date = "yyyyMMdd-HHmmss";

        var mailbox = PrivateFolder.Create(options.Mailbox);

        // Not each time: everybody's calls wait until thousands of letters are looked through.
        if (_tidying.Allows(""))
        {
            _codes.ForgetExpired();
            var now = options.Clock.GetUtcNow().ToString(Date);
            foreach (var old in mailbox.GetFiles().Where(letter => string.CompareOrdinal(letter.Name, now) < 0))
            {
                old.Delete();
            }
        }

        var letter = Path.Combine(mailbox.FullName, $"{expiresAt.ToString(Date)}-{Guid.NewGuid():N}.txt");
        File.WriteAllText(letter, $"To: {address}\nYour code for Sixaside: {code}\n");
        options.Log($"A one-time code lies in {letter}");
    }

    private static string Address(Parameters parameters)
    {
        var text = parameters.Text("email").Trim();
        return MailAddress.TryCreate(text, out var address) && address.Address == text && address.Host.Contains('.') && text.Length <= 254
            ? text.ToLowerInvariant()
            : throw RpcException.InvalidParameter("email", "an e-mail address");
    }
}
