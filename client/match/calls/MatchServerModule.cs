using Client.Core;
using Client.Core.Controllers;
using Client.Core.Records;
using Client.Core.Tools;
using Client.Features.Lobby;
using Client.Match.Setup;
using Client.Server;
using Client.Server.Payloads;

namespace Client.Match.Calls;

[RegisteredAs<IMatchServerModule>]
public sealed class MatchServerModule(BaseClient client) : BaseModule<MatchServerData>(client), IMatchServerModule, IMatchStateController
{
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    // What the server has not heard, in order. It counts no goal that it hears of after the end.
    private readonly List<PayloadData> _unheard = [];

    // What it may hear any moment: a try that fails is repeated for a while.
    private readonly List<Task> _underWay = [];
    private readonly OneAtATime _later = new();
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IBoardSetter _boards = null!;
    [Neighbour] private readonly IMatchEventController _listeners = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public async Task<StartMatchResult> InitMatch(string signature)
    {
        var (error, hasBoard) = await Begin(new InitMatchPayloadData(signature));
        return error != null ? ToResult(error) : hasBoard ? StartMatchResult.Success : StartMatchResult.NotEnoughEnergy;
    }

    public async Task<StartMatchResult> InitPracticeMatch(string signature)
    {
        var (error, _) = await Begin(new InitPracticeMatchPayloadData(signature));
        return error != null ? ToResult(error) : StartMatchResult.Success;
    }

    public async Task<GetActiveMatchResult> GetActiveMatch(string playerId)
    {
        var (error, hasBoard) = await Ask(new GetActiveMatchPayloadData(playerId));
        return error != null ? GetActiveMatchResult.Error
            : hasBoard ? GetActiveMatchResult.MatchInProgress
            : GetActiveMatchResult.NoActiveMatch;
    }

    public async Task<bool> FinishMatch(string matchId)
    {
        var payload = Number(matchId, [new MatchFinishedEvent()]);
        await Task.WhenAll(_underWay);
        if (await TellUnheard())
        {
            return await Tell(new ServerRequest(payload));
        }

        _unheard.Add(payload);
        return false;
    }

    public async Task<bool> TerminateMatch(string matchId)
    {
        var isDone = await Tell(new ServerRequest(new TerminateMatchPayloadData(matchId)));
        TellLater().Forget();
        return isDone;
    }

    public Task<bool> SendEvent(string matchId, MatchEvent matchEvent) => SendEvent(matchId, [matchEvent]);

    public Task<bool> SendEvent(string matchId, IReadOnlyList<MatchEvent> matchEvents) =>
        Tell(new ServerRequest(Number(matchId, matchEvents)));

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchInit)
        {
            _moduleData.SequenceIndex = 1;
            _unheard.Clear();
        }
        else if (state == MatchState.MatchCompleted)
        {
            TellLater().Forget();
        }

        return Task.CompletedTask;
    }

    private static StartMatchResult ToResult(ErrorData error) =>
        // An error is never a success, whatever number it carries.
        error.Code is >= int.MinValue and <= int.MaxValue and not (long)StartMatchResult.Success
            ? (StartMatchResult)error.Code
            : StartMatchResult.Fail;

    // Before anything is awaited: reports keep the order of the calls, whatever order their answers come in.
    private CommitMatchEventsPayloadData Number(string matchId, IReadOnlyList<MatchEvent> matchEvents) =>
        new(matchId, _moduleData.SequenceIndex++, matchEvents);

    private async Task<bool> Tell(ServerRequest report)
    {
        var payload = report.PayloadData!;
        var call = _server.Send(report);
        _underWay.Add(call);
        var response = await call;
        _underWay.Remove(call);
        _unheard.Remove(payload);

        // Without a connection there is no number. From 500 on the server, or what stands before it, is in trouble.
        if (response.Error?.Code is 0 or (>= 500 and < 600))
        {
            _unheard.Add(payload);
        }

        if (!Store(response))
        {
            return false;
        }

        var events = (payload as CommitMatchEventsPayloadData)?.Events ?? [];
        foreach (var type in events.Select(matchEvent => matchEvent.Type).Distinct())
        {
            _listeners.OnEventCommitted(type);
        }

        return true;
    }

    /// <param name="inPassing">The player is about something else, and has heard already that there is no connection.</param>
    /// <returns>False when there is still no answer.</returns>
    private async Task<bool> TellUnheard(bool inPassing = false)
    {
        // That the player has left a match comes last.
        foreach (var payload in _unheard.OrderBy(payload => (payload as CommitMatchEventsPayloadData)?.Sequence ?? int.MaxValue).ToList())
        {
            await Tell(new ServerRequest(payload) { IgnoreConnectionError = inPassing });
            if (_unheard.Contains(payload))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>A match counts, also when the server was gone at its end.</summary>
    private Task TellLater() => _later.Run(async () =>
    {
        if (_unheard.Count == 0)
        {
            return;
        }

        while (!await TellUnheard(inPassing: true))
        {
            await Task.Delay(Pause, _client.Time);
        }

        // Also for a lobby that is just opening: it was asked for before the server had heard of the match.
        await _lobby.GetLobbyScene();
    });

    /// <summary>A new match ends the last one, whose result comes first.</summary>
    private async Task<(ErrorData? Error, bool HasBoard)> Begin(PayloadData payload) =>
        await TellUnheard()
            ? await Ask(payload)
            : (ServerErrors.NoInternetConnection, HasBoard: false);

    /// <summary>What is wrong, if anything is, and whether a board came.</summary>
    private async Task<(ErrorData? Error, bool HasBoard)> Ask(PayloadData payload)
    {
        // These calls create something: all tries of one count as one.
        var response = await _server.Send(new ServerRequest(payload, secureRetries: true));
        if (!response.IsSuccess)
        {
            return (response.Error, HasBoard: false);
        }

        var board = response.Data.Records?.GetValueOrDefault(MatchServerData.MatchRecordName);

        // It goes to the engine first and never among the records.
        response.Data.Records?.Remove(MatchServerData.MatchRecordName);
        var isTaken = (board is null || Take(() => _boards.SetBoardData(board))) && Store(response);
        return (isTaken ? null : ServerErrors.SomethingWentWrong, board != null);
    }

    private bool Store(ServerResponse response) =>
        response.IsSuccess && (response.Data.Records is not { } records || Take(() => _records.SetRecords(records)));

    /// <summary>An answer that nobody can read is one more way in which a call can fail.</summary>
    private bool Take(Action takeIn)
    {
        try
        {
            takeIn();
            return true;
        }
        catch (Exception failure)
        {
            _client.Failures.Report(nameof(MatchServerModule), failure);
            return false;
        }
    }
}
