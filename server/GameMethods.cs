using Server.Accounts;
using Server.Athletes;
using Server.Players;
using Server.Rpc;
using Server.Storage;
using Server.Tables;

namespace Server;

/// <summary>Everything that a client can call.</summary>
public sealed class GameMethods
{
    // Those of the game are shorter.
    private const int LongestKey = 100;

    private readonly TimeProvider _clock;
    private readonly GameTables _tables;
    private readonly PlayerStore _players;
    private readonly TokenStore _tokens;
    private readonly AccountMethods _accounts;
    private readonly AnswerStore _answers;
    private readonly Limit _guests;
    private readonly Dictionary<string, Func<RpcRequest, Answer>> _open;
    private readonly PlayerMethods _ofPlayers;
    private DateTimeOffset _nextTidying;

    public GameMethods(GameServerOptions options, Database database)
    {
        _clock = options.Clock;
        _tables = new GameTables(options.ContentFolder);
        _players = new PlayerStore(database);
        _answers = new AnswerStore(database, _clock);
        _guests = new Limit(options.GuestCalls, TimeSpan.FromMinutes(1), _clock);

        _tokens = new TokenStore(database, _clock);
        _accounts = new AccountMethods(options, _tables, _players, _tokens);
        var emails = new EmailMethods(options, database, _players, _accounts);
        _open = new Dictionary<string, Func<RpcRequest, Answer>>
        {
            ["generateDeviceToken"] = _ => _accounts.GenerateDeviceToken(),
            ["loginWithIdentifiers2"] = _accounts.LoginWithIdentifiers,
            ["createSession2"] = request => _accounts.CreateSession(request.Parameters),
            ["createEmailOtp"] = emails.CreateCode,
            ["loginWithEmail"] = emails.Login,
            ["updateUserConsent"] = request => _accounts.UpdateUserConsent(request.Parameters),
        };

        _ofPlayers = new PlayerMethods(options, _tables);
    }

    /// <summary>Does what the request asks and returns its "result".</summary>
    public byte[] Answer(RpcRequest request)
    {
        Tidy();
        if (_open.TryGetValue(request.Method, out var open))
        {
            return _guests.Allows(request.Sender)
                ? open(request).ToJson()
                : throw new RpcException(RpcErrorCode.TooManyCalls, "Too many calls. Try again later.");
        }

        var method = _ofPlayers[request.Method];
        var player = _accounts.PlayerOfSession(request);

        // The client may ask again because the answer was lost: paying or collecting must not happen twice.
        var once = request.IdempotencyKey ?? method.Once?.Invoke(request.Parameters);
        if (once is not null && _answers.Find(player, once) is { } first)
        {
            return first;
        }

        var (result, isDone) = _players.Change(player, state =>
        {
            var now = _clock.GetUtcNow().UtcDateTime;
            _ofPlayers.Turn(state, now);
            var athletes = state.Athletes.Count;
            var answer = method.Do(new PlayerCall(state, request.Parameters, now));
            if (state.Athletes.Count > athletes)
            {
                // The next screen may show the new athletes, so each answer that brings some tells the whole team.
                answer["athletes"] = AthleteMethods.OwnedBy(state, _tables);
            }

            // Written before the player is: lists in it are worked out only now.
            return (answer.ToJson(), answer.IsDone);
        }, out var hasChanged);
        if (once is { Length: <= LongestKey } && isDone && hasChanged)
        {
            _answers.Keep(player, once, result);
        }

        if (method.Outdates?.Invoke(request.Parameters) is { } outdated)
        {
            _answers.Forget(player, outdated);
        }

        return result;
    }

    /// <summary>Drops expired tokens and old answers, with the first call and then once a day: a server may run for months.</summary>
    private void Tidy()
    {
        var now = _clock.GetUtcNow();
        if (now >= _nextTidying)
        {
            _nextTidying = now.AddDays(1);
            _tokens.ForgetExpired();
            _answers.ForgetOld();
        }
    }
}
