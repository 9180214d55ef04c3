using System.Numerics;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Selection;
using Scene.Input;

namespace Bench.Matches;

/// <summary>How well somebody plays.</summary>
/// <param name="LookSteps">From one look at the pitch to the next.</param>
/// <param name="ReactionSteps">From what is seen to the key.</param>
/// <param name="PassShare">How often somebody in the way is a reason to pass.</param>
/// <param name="KnowsAllKeys">Whether the keys for slides and another athlete are known.</param>
public sealed record Ability(int LookSteps, int ReactionSteps, float PassShare, bool KnowsAllKeys)
{
    public static Ability Middling { get; } = new(LookSteps: 15, ReactionSteps: 0, PassShare: 1f, KnowsAllKeys: true);

    /// <summary>Has just learned to run, pass, shoot and tackle, and needs 0.6 s for everything.</summary>
    public static Ability Beginner { get; } = new(LookSteps: 18, ReactionSteps: 27, PassShare: 0.25f, KnowsAllKeys: false);
}

/// <summary>
/// Somebody at the keyboard who means it: runs at the goal, passes when somebody is in the way, shoots when near, and goes for the ball.
/// </summary>
public sealed class ScriptedUser(ClientMatch match, int seed, Ability? known = null) : KeyboardUser(match)
{
    private const float GoalX = 27f;
    private const float ShootingDistance = 11f;
    private const float CrowdedDistance = 2.5f;
    private const float TackleDistance = 1.2f;

    // Who has just lunged runs along for a moment before the next try.
    private const int TackleRestSteps = 90;

    private readonly Ability _ability = known ?? Ability.Middling;
    private readonly IMatchModule _rules = match.Module<IMatchModule>();
    private readonly IMatchActorsModule _actors = match.Module<IMatchActorsModule>();
    private readonly IMatchSelectionModule _selection = match.Module<IMatchSelectionModule>();
    private readonly Random _random = new(seed);
    private readonly Queue<(int Step, Action Press)> _presses = [];
    private int _steps;
    private int _nextPress;
    private int _nextTackle;

    protected override void Decide()
    {
        if (_steps % _ability.LookSteps == 0 && _selection.SelectedActor is { } own)
        {
            Look(own);
        }

        while (_presses.TryPeek(out var next) && next.Step <= _steps)
        {
            _presses.Dequeue().Press();
        }

        _steps++;
    }

    private void Look(AthleteModel own)
    {
        var place = PlaceOf(own.ID);
        var holder = _rules.GetBallData().HolderID;
        if (holder == own.ID)
        {
            Attack(own, place);
        }
        else
        {
            Defend(place, holder);
        }
    }

    private void Attack(AthleteModel own, Vector2 place)
    {
        var goal = new Vector2(GoalX, 0f);
        var toGoal = goal - place;
        var isCrowded = Others(own, own.Side.Opponent()).Any(other =>
            Vector2.Distance(other, place) < CrowdedDistance && Vector2.Dot(other - place, toGoal) > 0f);
        if (_rules.IsKickOffState || (isCrowded && toGoal.Length() > ShootingDistance / 2f && _random.NextSingle() < _ability.PassShare))
        {
            var mates = Others(own, own.Side).Where(mate => Vector2.Distance(mate, place) is > 3f and < 16f).ToList();
            Run(mates.Count > 0 ? mates.MaxBy(mate => mate.X + (_random.NextSingle() * 8f)) - place : toGoal);
            Press(Key.J);
        }
        else
        {
            Run(toGoal);
            if (toGoal.Length() < ShootingDistance)
            {
                Press(Key.L);
            }
        }
    }

    private void Defend(Vector2 place, string? holder)
    {
        var ball = _actors.GetBallPositionData().Position.ConvertXZToVector2();
        var distance = Vector2.Distance(ball, place);
        Run(ball - place, isSprint: distance > 5f);
        if (holder is null || _rules.GetAthleteData(holder)?.Side == TeamSide.Home)
        {
            return;
        }

        if (distance < TackleDistance && _steps >= _nextTackle)
        {
            _nextTackle = _steps + TackleRestSteps;
            Press(_ability.KnowsAllKeys && _random.Next(4) == 0 ? Key.K : Key.J);
        }
        else if (_ability.KnowsAllKeys && distance > 8f && _random.Next(3) == 0)
        {
            Press(Key.L);
        }
    }

    private IEnumerable<Vector2> Others(AthleteModel own, TeamSide side) =>
        _rules.GetAthletesData().Where(athlete => athlete.Side == side && athlete.ID != own.ID).Select(athlete => PlaceOf(athlete.ID));

    private void Run(Vector2 direction, bool isSprint = false) => Plan(() => Steer(direction, isSprint));

    // Who needs long to react presses a button and then looks what comes of it.
    private void Press(Key key)
    {
        if (_steps >= _nextPress)
        {
            _nextPress = _steps + (2 * _ability.ReactionSteps);
            Plan(() => Tap(key));
        }
    }

    private void Plan(Action press) => _presses.Enqueue((_steps + _ability.ReactionSteps, press));
}
