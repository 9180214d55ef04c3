using Client.Core;
using Client.Core.Controllers;
using Client.Core.Records;
using Client.Match.Setup;
using Client.Server;
using Client.Server.Payloads;

namespace Client.Match.Calls;

[RegisteredAs<IMatchServerModule>]
public sealed class MatchServerModule(BaseClient client) : BaseModule<MatchServerData>(client), IMatchServerModule, IMatchStateController
{
    private IDataRecordsServiceSetter _records = null!;
    private IServerModule _server = null!;
    private IBoardSetter _boards = null!;
    private IMatchEventController _listeners = null!;

    public override void OnInit()
    {
        _records = _client.Services.Get<IDataRecordsServiceSetter>();
        _server = _client.Modules.Get<IServerModule>();
        _boards = _client.Modules.Get<IBoardSetter>();
        _listeners = _client.Controllers.Get<IMatchEventController>();
    }

    public async Task<StartMatchResult> InitMatch(string signature)
    {
        var response = await Ask(new InitMatchPayloadData(signature));
        return !response.IsSuccess ? ToResult(response.Error)
            : TakeOver(response) ? StartMatchResult.Success
            : StartMatchResult.NotEnoughEnergy;
    }

    public async Task<StartMatchResult> InitPracticeMatch(string signature)
    {
        var response = await Ask(new InitPracticeMatchPayloadData(signature));
        if (!response.IsSuccess)
        {
            return ToResult(response.Error);
        }

        TakeOver(response);
        return StartMatchResult.Success;
    }

    public async Task<GetActiveMatchResult> GetActiveMatch(string playerId)
    {
        var response = await Ask(new GetActiveMatchPayloadData(playerId));
        return !response.IsSuccess ? GetActiveMatchResult.Error
            : TakeOver(response) ? GetActiveMatchResult.MatchInProgress
            : GetActiveMatchResult.NoActiveMatch;
    }

    public Task<bool> FinishMatch(string matchId) => SendEvent(matchId, new MatchFinishedEvent());

    public async Task<bool> TerminateMatch(string matchId) => Store(await _server.Send(new ServerRequest(new TerminateMatchPayloadData(matchId))));

    public Task<bool> SendEvent(string matchId, MatchEvent matchEvent) => SendEvent(matchId, [matchEvent]);

    public async Task<bool> SendEvent(string matchId, IReadOnlyList<MatchEvent> matchEvents)
    {
        // Numbered before anything is awaited: reports keep the order of the calls, whatever order their answers come in.
        var payload = new CommitMatchEventsPayloadData(matchId, _moduleData.SequenceIndex++, matchEvents);
        if (!Store(await _server.Send(new ServerRequest(payload))))
        {
            return false;
        }

        foreach (var type in matchEvents.Select(matchEvent => matchEvent.Type).Distinct())
        {
            _listeners.OnEventCommitted(type);
        }

        return true;
    }

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchInit)
        {
            _moduleData.SequenceIndex = 1;
        }

        return Task.CompletedTask;
    }

    private static StartMatchResult ToResult(ErrorData error) =>
        // An error is never a success, whatever number it carries.
        error.Code is > (long)StartMatchResult.Success and <= int.MaxValue ? (StartMatchResult)error.Code : StartMatchResult.Fail;

    // These calls create something: all tries of one count as one.
    private Task<ServerResponse> Ask(PayloadData payload) => _server.Send(new ServerRequest(payload, secureRetries: true));

    /// <summary>Whether a board came. It goes to the engine first and never among the records.</summary>
    private bool TakeOver(ServerResponse response)
    {
        var records = response.Data.Records;
        var hasBoard = records?.GetValueOrDefault(MatchServerData.MatchRecordName) is not null;
        if (hasBoard)
        {
            _boards.SetBoardData(records![MatchServerData.MatchRecordName]!);
            records.Remove(MatchServerData.MatchRecordName);
        }

        Store(response);
        return hasBoard;
    }

    private bool Store(ServerResponse response)
    {
        if (response is { IsSuccess: true, Data.Records: { } records })
        {
            _records.SetRecords(records);
        }

        return response.IsSuccess;
    }
}
