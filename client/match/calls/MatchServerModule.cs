using Client.Core;
using Client.Core.Controllers;
using Client.Core.Records;
using Client.Core.Storage;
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

    // A try that fails is repeated for a while.
    private readonly List<Task> _underWay = [];
    private readonly OneAtATime _later = new();
    private readonly UnheardReportsData _unheard = client.GetRecord<UnheardReportsData>();
    [Neighbour] private readonly ILocalStorageService _storage = null!;
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IBoardSetter _boards = null!;
    [Neighbour] private readonly IMatchEventController _listeners = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public async Task<StartMatchResult> InitMatch(string signature)
    {
        var (error, hasBoard) = await Begin(new InitMatchPayloadData(signature));
        return error is not null ? ToResult(error) : hasBoard ? StartMatchResult.Success : StartMatchResult.NotEnoughEnergy;
    }

    public async Task<StartMatchResult> InitPracticeMatch(string signature)
    {
        var (error, _) = await Begin(new InitPracticeMatchPayloadData(signature));
        return error is not null ? ToResult(error) : StartMatchResult.Success;
    }

    public async Task<GetActiveMatchResult> GetActiveMatch(string playerId)
    {
        var (error, hasBoard) = await Begin(new GetActiveMatchPayloadData(playerId));
        return error is not null ? GetActiveMatchResult.Error
            : hasBoard ? GetActiveMatchResult.MatchInProgress
            : GetActiveMatchResult.NoActiveMatch;
    }

    public async Task<bool> FinishMatch(string matchId)
    {
        var end = Keep(Number(matchId, [new MatchFinishedEvent()]));
        await Task.WhenAll(_underWay);
        return await TellUnheard(before: end) && await Tell(end);
    }

    public async Task<bool> TerminateMatch(string matchId)
    {
        var isDone = await Tell(Keep(new TerminateMatchPayloadData(matchId)));
        TellLater().Forget();
        return isDone;
    }

    public Task<bool> SendEvent(string matchId, MatchEvent matchEvent) => SendEvent(matchId, [matchEvent]);

    public Task<bool> SendEvent(string matchId, IReadOnlyList<MatchEvent> matchEvents) => Tell(Keep(Number(matchId, matchEvents)));

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchInit)
        {
            _moduleData.SequenceIndex = 1;
        }
        else if (state == MatchState.MatchCompleted)
        {
            TellLater().Forget();
        }

        return Task.CompletedTask;
    }

    // Before the first question about the standing of the player. If the server cannot be reached now, it hears this before the next match.
    protected override async Task OnGameLoadedAndInitialised() => await TellUnheard(inPassing: true);

    private static StartMatchResult ToResult(ErrorData error) =>
        // An error is never a success, whatever number it carries.
        error.Code is >= int.MinValue and <= int.MaxValue and not (long)StartMatchResult.Success
            ? (StartMatchResult)error.Code
            : StartMatchResult.Fail;

    // From 500 on the server is in trouble.
    private static bool HasHeard(ServerResponse response) => response.Error is null or { IsFromServer: true, Code: not (>= 500 and < 600) };

    // Before anything is awaited: reports keep the order of the calls, whatever order their answers come in.
    private CommitMatchEventsPayloadData Number(string matchId, IReadOnlyList<MatchEvent> matchEvents) =>
        new(matchId, _moduleData.SequenceIndex++, matchEvents);

    private async Task<bool> Tell(PayloadData report) => TakeIn(report, await Send(report));

    private async Task<ServerResponse> Send(PayloadData report, bool inPassing = false)
    {
        var call = _server.Send(new ServerRequest(report) { IgnoreConnectionError = inPassing });
        _underWay.Add(call);
        var response = await call;
        _underWay.Remove(call);

        // What has failed within the server may go well the next time.
        if (HasHeard(response) && response.Error != ServerErrors.InternalError && _unheard.Reports.Remove(report))
        {
            WriteUnheard();
        }

        return response;
    }

    private bool TakeIn(PayloadData report, ServerResponse response)
    {
        if (!Store(response))
        {
            return false;
        }

        var events = (report as CommitMatchEventsPayloadData)?.Events ?? [];
        foreach (var type in events.Select(matchEvent => matchEvent.Type).Distinct())
        {
            _listeners.OnEventCommitted(type);
        }

        return true;
    }

    private PayloadData Keep(PayloadData report)
    {
        _unheard.Reports.Add(report);
        WriteUnheard();
        return report;
    }

    private void WriteUnheard() => _client.Attempt(() => _storage.WriteRecord(_unheard)).Forget();

    /// <param name="before">Up to this report. Without one, all are told.</param>
    /// <param name="inPassing">The player is about something else, and has heard already that there is no connection.</param>
    /// <returns>False when there is still no answer.</returns>
    private async Task<bool> TellUnheard(PayloadData? before = null, bool inPassing = false)
    {
        foreach (var report in _unheard.Reports.TakeWhile(report => report != before).ToList())
        {
            var response = await Send(report, inPassing);
            TakeIn(report, response);
            if (!HasHeard(response))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>A match counts, also when the server was gone at its end.</summary>
    private Task TellLater() => _later.Run(async () =>
    {
        await Task.WhenAll(_underWay);
        if (_unheard.Reports.Count == 0)
        {
            return;
        }

        while (!await TellUnheard(inPassing: true))
        {
            await Task.Delay(Pause, _client.Time);
        }

        // The lobby was asked for before the server had heard of the match.
        await _lobby.Refresh();
    });

    /// <summary>A new match ends the last one, and one that is taken up again has the goals that the server knows of.</summary>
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
        if (isTaken && board is not null && _unheard.Reports.Count > 0)
        {
            // What the server has failed to take until now. This match counts its reports from 1 again.
            _unheard.Reports.Clear();
            WriteUnheard();
        }

        return (isTaken ? null : ServerErrors.SomethingWentWrong, board is not null);
    }

    private bool Store(ServerResponse response) =>
        response.IsSuccess && (response.Data.Records is not { } records || Take(() => _records.SetRecords(records)));

    /// <summary>An unreadable answer is one more way in which a call can fail.</summary>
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
