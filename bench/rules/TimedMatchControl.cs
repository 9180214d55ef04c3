using System.Diagnostics;
using Engine.Actions;
using Engine.Board;
using Engine.Bots;

namespace Bench.Rules;

/// <summary>Measures how long the bots of a match think.</summary>
public sealed class TimedMatchControl(IMatchControl control) : MatchControlRelay(control)
{
    public List<double> DecisionMs { get; } = [];

    public override GPEResult<AthleteAction> PickActionBehavior(
        string athleteId, BoardTimeViewData timeViewData, PickActionPayload? payload)
    {
        var start = Stopwatch.GetTimestamp();
        var decision = base.PickActionBehavior(athleteId, timeViewData, payload);
        DecisionMs.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        return decision;
    }
}
