using Client.Core;
using Client.Core.Controllers;
using Client.Core.Records;
using Client.Core.Storage;
using Client.Match.Bridge;
using Client.Match.Setup;
using Client.Match.Timer;
using Newtonsoft.Json;

namespace Client.Match.Sequence;

/// <summary>Keeps the clock of a match over the end of the program. If it began anew with each start, every match could be won.</summary>
internal sealed class KeptClock(BaseClient client) : ClientPart(client)
{
    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(1);

    private readonly KeptClockData _data = client.GetRecord<KeptClockData>();
    [Neighbour] private readonly ILocalStorageService _storage = null!;
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IMatchTimerModule _timer = null!;
    [Neighbour] private readonly IMatchStateProvider _state = null!;
    [Neighbour] private readonly IEngineHandler _engine = null!;

    public void Restore()
    {
        if (_data.MatchId == _match.MatchId)
        {
            _timer.GoOnFrom(_data.Seconds);

            // The board counts from the first reading after 0 that it is given: the match has begun there, not where its clock goes on.
            _engine.Control.Board.UpdateTime(float.Epsilon);
        }
    }

    /// <summary>Writes it down as long as the match is played.</summary>
    public async Task Follow()
    {
        while (_state.IsInState(MatchState.MatchStart))
        {
            if (_data.MatchId != _match.MatchId || _data.Seconds != _timer.ElapsedSeconds)
            {
                (_data.MatchId, _data.Seconds) = (_match.MatchId, _timer.ElapsedSeconds);
                await _client.Attempt(() => _storage.WriteRecord(_data));
            }

            await Task.Delay(Interval, _client.Time);
        }
    }
}

/// <summary>How far the clock of a match has come.</summary>
public sealed class KeptClockData : BaseDataRecord
{
    [JsonProperty("matchId")]
    public string? MatchId { get; set; }

    [JsonProperty("seconds")]
    public float Seconds { get; set; }

    public override string GetJSONName() => "keptClock";
}
