using Server.Accounts;
using Server.Matches;
using Server.Players;
using Server.Rpc;
using Server.Storage;
using Server.Tables;

namespace Server;

/// <summary>Everything that a client can call.</summary>
public sealed class GameMethods
{
    private readonly TimeProvider _clock;
    private readonly GameTables _tables;
    private readonly PlayerStore _players;
    private readonly TokenStore _tokens;
    private readonly AnswerStore _answers;
    private readonly Dictionary<string, Func<RpcRequest, Answer>> _open;
    private readonly Dictionary<string, Func<PlayerCall, Answer>> _ofPlayers;

    public GameMethods(GameServerOptions options, Database database)
    {
        _clock = options.Clock;
        _tables = new GameTables(options.ContentFolder);
        _players = new PlayerStore(database);
        _tokens = new TokenStore(database, _clock);
        _answers = new AnswerStore(database, _clock);

        var accounts = new AccountMethods(options, _tables, _players, _tokens);
        _open = new Dictionary<string, Func<RpcRequest, Answer>>
        {
            ["generateDeviceToken"] = _ => accounts.GenerateDeviceToken(),
            ["loginWithIdentifiers2"] = request => accounts.LoginWithIdentifiers(request.Parameters),
            ["createSession2"] = request => accounts.CreateSession(request.Parameters),
            ["updateUserConsent"] = request => accounts.UpdateUserConsent(request.Parameters),
        };

        var matches = new MatchMethods(_tables, new BoardMaker(_tables, options.Random));
        _ofPlayers = new Dictionary<string, Func<PlayerCall, Answer>>
        {
            ["initMatch"] = matches.Create,
            ["initPracticeMatch"] = matches.CreatePractice,
            ["getActiveMatch3"] = matches.GetActive,
            ["commitMatchEvents"] = matches.Commit,
            ["terminateMatch"] = matches.Terminate,
        };
    }

    /// <summary>Does what the request asks and returns its "result".</summary>
    public byte[] Answer(RpcRequest request)
    {
        if (_open.TryGetValue(request.Method, out var open))
        {
            return open(request).ToJson();
        }

        if (!_ofPlayers.TryGetValue(request.Method, out var method))
        {
            throw new RpcException(RpcErrorCode.UnknownMethod, "There is no such method.");
        }

        var player = request.Token == null ? null : _tokens.Find(TokenKind.Session, request.Token);
        if (player == null)
        {
            throw new RpcException(RpcErrorCode.NoSession, "This call needs a session.");
        }

        if (request.IdempotencyKey is { } key && _answers.Find(player, key) is { } first)
        {
            return first;
        }

        var result = _players.Change(player, state =>
        {
            var now = _clock.GetUtcNow().UtcDateTime;
            state.Wallet.Refill(_tables.Economy.FreeEnergy, now);
            return method(new PlayerCall(state, request.Parameters, now));
        }).ToJson();
        if (request.IdempotencyKey != null)
        {
            _answers.Keep(player, request.IdempotencyKey, result);
        }

        return result;
    }
}
