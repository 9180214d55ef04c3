using System.Numerics;
using Client.Match;
using Client.Core.Tools;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Selection;
using Scene.Input;

namespace Bench.Matches;

/// <summary>
/// Somebody of middling skill at the keyboard: runs at the goal, passes when somebody is in the way, shoots when near, and goes for the ball.
/// Looks at the pitch four times a second.
/// </summary>
public sealed class ScriptedUser(ClientMatch match, int seed) : KeyboardUser(match)
{
    private const int ReactionSteps = 15;
    private const float GoalX = 27f;
    private const float ShootingDistance = 11f;
    private const float CrowdedDistance = 2.5f;
    private const float TackleDistance = 1.7f;

    private readonly IMatchModule _rules = match.Module<IMatchModule>();
    private readonly IMatchActorsModule _actors = match.Module<IMatchActorsModule>();
    private readonly IMatchSelectionModule _selection = match.Module<IMatchSelectionModule>();
    private readonly Random _random = new(seed);
    private int _steps;

    protected override void Decide()
    {
        if (_steps++ % ReactionSteps != 0 || _selection.SelectedActor is not { } own)
        {
            return;
        }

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
        if (_rules.IsKickOffState || (isCrowded && toGoal.Length() > ShootingDistance / 2f))
        {
            var mates = Others(own, own.Side).Where(mate => Vector2.Distance(mate, place) is > 3f and < 16f).ToList();
            Steer(mates.Count > 0 ? mates.MaxBy(mate => mate.X + (_random.NextSingle() * 8f)) - place : toGoal);
            Tap(Key.J);
        }
        else
        {
            Steer(toGoal);
            if (toGoal.Length() < ShootingDistance)
            {
                Tap(Key.L);
            }
        }
    }

    private void Defend(Vector2 place, string? holder)
    {
        var ball = _actors.GetBallPositionData().Position.ConvertXZToVector2();
        var distance = Vector2.Distance(ball, place);
        Steer(ball - place, isSprint: distance > 5f);
        if (holder is null || _rules.GetAthleteData(holder)?.Side == TeamSide.Home)
        {
            return;
        }

        if (distance < TackleDistance)
        {
            Tap(_random.Next(4) == 0 ? Key.K : Key.J);
        }
        else if (distance > 8f && _random.Next(3) == 0)
        {
            Tap(Key.L);
        }
    }

    private IEnumerable<Vector2> Others(AthleteModel own, TeamSide side) =>
        _rules.GetAthletesData().Where(athlete => athlete.Side == side && athlete.ID != own.ID).Select(athlete => PlaceOf(athlete.ID));

    private Vector2 PlaceOf(string athlete) => _actors.GetPositionData(athlete).Position.ConvertXZToVector2();
}
