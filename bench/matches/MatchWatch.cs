using System.Numerics;
using Client.Core.Controllers;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Client.Match.Field;
using Client.Match.Selection;
using Client.Match.Sequence;
using Scene.Time;

namespace Bench.Matches;

/// <summary>Looks for what must never happen in a running match: that nobody wants the ball, or that pitch and rules disagree.</summary>
public sealed class MatchWatch
{
    private const int LookEvery = 6;
    private const float LookSeconds = LookEvery * GameTime.StepSeconds;
    private const float LongestPause = 5f;
    private const float LongestDisagreement = 0.5f;
    private const float LongestLeisure = 1f;
    private const float LongestKick = 3f;
    private const float LowestBall = -0.05f;
    private const float LargestError = 1.5f;
    private const float LongestPossession = 6f;
    private const float NearOpponent = 4f;

    private readonly ClientMatch _match;
    private readonly IMatchModule _rules;
    private readonly IMatchActorsModuleInternal _actors;
    private readonly IFieldModule _field;
    private readonly GBMatchBallActor _ball;
    private readonly Dictionary<string, float> _seconds = [];
    private readonly Dictionary<string, float> _distances = [];
    private int _steps;
    private string? _lastHolder;
    private bool _isBuried;

    public MatchWatch(ClientMatch match)
    {
        _match = match;
        _rules = match.Module<IMatchModule>();
        _actors = (IMatchActorsModuleInternal)match.Module<IMatchActorsModule>();
        _field = match.Module<IFieldModule>();
        _ball = match.Game.World.All<GBMatchBallActor>()[0];
        match.Game.World.Failures.Reported += failure => Report($"failed: {failure.Owner}: {failure.Exception}");
    }

    /// <summary>What went wrong, with the match clock.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>The longest time in which the ball was neither held, flying nor being approached.</summary>
    public float LongestIdle { get; private set; }

    private float Clock => _match.Timer.ElapsedSeconds;

    /// <summary>Once a step.</summary>
    public void Look()
    {
        if (_ball.Transform.Position.Y < LowestBall && !_isBuried)
        {
            _isBuried = true;
            Report($"the ball lies {-_ball.Transform.Position.Y:0.00} under the ground");
        }

        if (++_steps % LookEvery != 0 || !_match.IsIn(MatchState.MatchStart) || _ball.IsBouncing())
        {
            return;
        }

        var isIdle = _ball.IsFree() && !_ball.IsMoving() && !IsApproached();
        LongestIdle = Math.Max(LongestIdle, Count("ball", isIdle, LongestPause, "nobody wants the ball"));
        Count("kick-off", _rules.IsKickOffState && !IsUsers(_rules.GetBallData().HolderID), LongestPause, "play does not restart");
        if (!_rules.IsKickOffState)
        {
            _rules.GetAthletesData().ForEach(LookAt);
        }

        LookAtHolder();
    }

    /// <summary>Nobody may keep the ball beside opponents who let him, except to bring it back into play.</summary>
    private void LookAtHolder()
    {
        var athletes = _rules.GetAthletesData();
        var holder = athletes.Find(athlete => athlete.ID == _rules.GetBallData().HolderID);
        var opponents = athletes.Where(athlete => holder is not null && athlete.Side != holder.Side).ToList();
        var isLeftAlone = !_rules.IsKickOffState
            && opponents.Exists(opponent => Distance(opponent, holder!) < NearOpponent)
            && !opponents.Exists(opponent =>
                _actors.GetCurrentState(opponent.ID) is ActionState.Tackle or ActionState.SlidingTackle or ActionState.Steal);
        var fault = $"nobody goes for the ball of {(holder is null ? "" : Name(holder))} at {holder?.Cords}";
        Count("holder", isLeftAlone && holder!.ID == _lastHolder, LongestPossession, fault);
        _lastHolder = holder?.ID;
    }

    private float Distance(AthleteModel one, AthleteModel other) =>
        Vector3.Distance(_actors.GetPositionData(one.ID).Position, _actors.GetPositionData(other.ID).Position);

    private void LookAt(AthleteModel athlete)
    {
        var (shown, onBoard) = (_actors.GetPositionData(athlete.ID).Position, _field.GetPositionOfTile(athlete.Cords));
        var error = Vector3.Distance(shown.FlattenY(), onBoard.FlattenY());
        var fault = $"{Name(athlete)} stands {error:0.0} from where the board has it";
        Count($"{athlete.ID} place", error > LargestError, LongestDisagreement, fault);

        var state = _actors.GetCurrentState(athlete.ID);
        var isAtLeisure = !IsUsers(athlete.ID)
            && ((IMatchActorsModule)_actors).GetCurrentAction(athlete.ID) is null
            && (state is ActionState.None or ActionState.Idle);
        var isKicking = state is ActionState.Kick or ActionState.Pass;
        Count($"{athlete.ID} kick", isKicking, LongestKick, $"{Name(athlete)} is still in {state}");
        Count($"{athlete.ID} action", isAtLeisure, LongestLeisure, $"{Name(athlete)} has nothing to do");
    }

    private bool IsUsers(string? athlete) =>
        !_match.Module<IMatchAutoplayModule>().IsAutoPlayEnabled && _match.Module<IMatchSelectionModule>().SelectedActor?.ID == athlete;

    /// <summary>Whether somebody has come nearer to the ball since the last look.</summary>
    private bool IsApproached()
    {
        const float Step = 0.02f;

        var isApproached = false;
        foreach (var athlete in _rules.GetAthletesData())
        {
            var distance = Vector3.Distance(_actors.GetPositionData(athlete.ID).Position, _ball.Transform.Position);
            isApproached |= distance < _distances.GetValueOrDefault(athlete.ID) - Step;
            _distances[athlete.ID] = distance;
        }

        return isApproached;
    }

    private float Count(string what, bool isSo, float patience, string fault)
    {
        var before = _seconds.GetValueOrDefault(what);
        var seconds = _seconds[what] = isSo ? before + LookSeconds : 0f;
        if (seconds >= patience && before < patience)
        {
            Report(fault);
        }

        return seconds;
    }

    public void Report(string fault) => Faults.Add($"{Clock:0.0} s: {fault}");

    private static string Name(AthleteModel athlete) => $"{athlete.Side} {athlete.Role} {athlete.ID[..Math.Min(4, athlete.ID.Length)]}";
}
