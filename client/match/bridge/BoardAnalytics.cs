using Client.Core;
using Client.Match.Setup;
using Client.Platform.Analytics;
using Client.Server;
using Scene.Objects;

namespace Client.Match.Bridge;

/// <summary>Asks the scene to run a routine that sends the engine's records, one a step.</summary>
public sealed record RunBoardAnalyticsEvent(IEnumerator<Wait> AnalyticsRoutine);

/// <summary>One record of the engine about what happened on the board.</summary>
public sealed class BoardAnalyticEvent(IReadOnlyDictionary<string, string> data) : IAnalyticEvent
{
    public string Name => "board_event";

    public IEnumerable<IAnalyticParameter> Process(AnalyticsParameters parameters)
    {
        var athleteId = data.GetValueOrDefault("athlete-id");
        yield return parameters.GetAthleteLevel(athleteId);
        yield return parameters.GetTemplateId(athleteId);
        yield return parameters.GetTeam(athleteId);
        yield return parameters.GetMatchId();
        yield return parameters.GetMatchNumber();
        foreach (var (key, value) in data)
        {
            yield return new GenericAnalyticParameter(ToCamelCase(key), value);
        }
    }

    /// <summary>"seconds-left" becomes "secondsLeft".</summary>
    private static string ToCamelCase(string key)
    {
        var text = new System.Text.StringBuilder(key.Length);
        var isRaised = false;
        foreach (var letter in key)
        {
            if (!char.IsLetterOrDigit(letter) && !char.IsWhiteSpace(letter))
            {
                isRaised = true;
                continue;
            }

            text.Append(isRaised ? char.ToUpperInvariant(letter) : letter);
            isRaised = false;
        }

        return text.ToString();
    }
}

/// <summary>Runs the sending of the engine's records on a scene object, one a step.</summary>
public sealed class GBBoardAnalyticRunner : BaseSceneBehaviour<IMatchModuleInternal>
{
    protected override void ManagedAwake() =>
        SubscribeToEvent<RunBoardAnalyticsEvent>(run => StartRoutine(run.AnalyticsRoutine));
}

/// <summary>Sends every record of the engine for players whose group asks for it.</summary>
internal sealed class BoardAnalytics(BaseClient client, Broadcaster broadcaster) : ClientPart(client)
{
    private readonly MatchData _data = client.GetRecord<MatchData>();
    [Neighbour] private readonly IEngineHandler _engine = null!;
    [Neighbour] private readonly ISessionModule _session = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;

    /// <summary>Begins to send what is new.</summary>
    public void Start()
    {
        _data.BoardAnalyticTasks.RemoveAll(task => task.IsCompleted);
        _data.BoardAnalyticTasks.Add(Send());
    }

    public Task Finish()
    {
        Start();
        return Task.WhenAll(_data.BoardAnalyticTasks);
    }

    private Task Send()
    {
        if (_session.GetSegment(SegmentKey.BoardEvents) != SegmentValue.GroupB)
        {
            return Task.CompletedTask;
        }

        var sent = new TaskCompletionSource();
        broadcaster.Broadcast(new RunBoardAnalyticsEvent(Track(sent)));
        return sent.Task;
    }

    private IEnumerator<Wait> Track(TaskCompletionSource sent)
    {
        // Completed whatever happens: who leaves a match waits for it.
        try
        {
            foreach (var record in _engine.Control.GetAnalyticsData().ToArray())
            {
                _analytics.Track(new BoardAnalyticEvent(record));
                yield return Wait.EndOfStep;
            }
        }
        finally
        {
            sent.TrySetResult();
        }
    }
}
