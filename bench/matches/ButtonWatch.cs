using System.Numerics;
using Client.Core.Controllers;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Client.Match.Input;
using Client.Match.Input.Controls;
using Client.Match.Selection;
using Scene;
using Scene.Input;
using Scene.Rendering;
using Scene.Time;

namespace Bench.Matches;

/// <summary>Notices when the user presses and presses and nothing comes of it, or pushes the stick and nobody runs.</summary>
public sealed class ButtonWatch
{
    private const int MostPresses = 4;
    private const int Patience = 2 * SceneClock.StepsPerSecond;
    private const int StickPatience = SceneClock.StepsPerSecond;

    // So long a press may take to act. What is pressed meanwhile belongs to it: hammering on a button that has only now come up is one try.
    private const int StepsToAct = SceneClock.StepsPerSecond / 4;

    // The buttons change when the ball is won, and one pointer cannot press two of them: only a machine is that quick.
    private const int SkillPatience = SceneClock.StepsPerSecond;

    private static readonly Key[] BallKeys = [Key.J, Key.K, Key.L];
    private static readonly Key[] TackleKeys = [Key.J, Key.K];

    private readonly ClientMatch _match;
    private readonly World _world;
    private readonly Action<string> _report;
    private readonly IMatchModule _rules;
    private readonly IMatchActorsModule _actors;
    private readonly IMatchSelectionModule _selection;
    private readonly KORVUJoystick _stick;
    private readonly GBMatchBallActor _ball;
    private (string Athlete, string? Holder) _situation;
    private int _steps;
    private int _presses;
    private int _stepsToAct;
    private int _skillPresses;
    private Vector2 _way;
    private Vector3 _place;
    private int _stillSteps;

    public ButtonWatch(ClientMatch match, KeyboardUser user, Action<string> report)
    {
        (_match, _world, _report) = (match, match.Game.World, report);
        _rules = match.Module<IMatchModule>();
        _actors = match.Module<IMatchActorsModule>();
        _selection = match.Module<IMatchSelectionModule>();
        _stick = _world.All<KORVUJoystick>()[0];
        _ball = _world.All<GBMatchBallActor>()[0];
        user.LetGo += Count;
    }

    private bool IsWithBall => _situation.Athlete == _situation.Holder;

    /// <summary>After each step of the game.</summary>
    public void Look()
    {
        var isMenuOpen = _world.Screen.Hit(_world.Screen.Size / 2f) is not null;
        if (_selection.SelectedActor?.ID is not { } athlete || !_match.IsIn(MatchState.MatchStart) || !_rules.IsFreePlay || isMenuOpen)
        {
            (_situation, _stillSteps) = (default, 0);
            return;
        }

        LookAtButtons(athlete);
        LookAtStick(athlete);
    }

    private void Count(Key key)
    {
        _stepsToAct = _stepsToAct == 0 && (IsWithBall ? BallKeys : TackleKeys).Contains(key) ? StepsToAct : _stepsToAct;
        _skillPresses += key == Key.I ? 1 : 0;
    }

    private void LookAtButtons(string athlete)
    {
        var situation = (athlete, FindHolder());
        _presses += _stepsToAct > 0 && --_stepsToAct == 0 ? 1 : 0;
        _skillPresses = IsSkillReady() ? _skillPresses : 0;
        if (situation != _situation || IsAtWork(athlete) || !IsAnybodysTurn())
        {
            (_situation, _steps, _presses, _stepsToAct, _skillPresses) = (situation, 0, 0, 0, 0);
        }
        else if (++_steps >= Patience && _presses >= MostPresses)
        {
            Report(athlete, $"{_presses} presses {(IsWithBall ? "with the ball" : "against whoever has it")} came to nothing");
            (_steps, _presses) = (0, 0);
        }
        else if (_steps >= SkillPatience && _skillPresses >= MostPresses && IsSkillReady())
        {
            Report(athlete, $"{_skillPresses} presses of a skill that is ready came to nothing");
            _skillPresses = 0;
        }
    }

    /// <summary>Not whom the rules name: when pitch and rules disagree about it, no button works.</summary>
    private string? FindHolder() =>
        _ball.IsFree() ? null : _world.All<GBMatchAthleteActor>().FirstOrDefault(body => _ball.IsAttachedTo(body.SceneObject))?.ID;

    private bool IsAtWork(string athlete) => _actors.GetCurrentState(athlete)
        is ActionState.Tackle or ActionState.SlidingTackle or ActionState.Steal or ActionState.DefendBall
        or ActionState.Pass or ActionState.Kick;

    /// <summary>The user has the ball, or an opponent from whom it can be won.</summary>
    private bool IsAnybodysTurn() =>
        _situation.Holder is { } holder && (IsWithBall || _rules.GetAthleteData(holder)?.Side == TeamSide.Away);

    private bool IsSkillReady() =>
        _world.All<GBSkillInputButton>().Any(skill => skill is { IsActiveAndEnabled: true, SkillId: not null, IsRecharging: false });

    private void LookAtStick(string athlete)
    {
        var (way, place) = (_stick.Direction, _actors.GetPositionData(athlete).Position);
        var isStill = way != Vector2.Zero && way == _way && Vector3.Distance(place, _place) < 0.001f
            && IsInside(place + (2.5f * way.ConvertVec2ToXZ()));
        (_way, _place, _stillSteps) = (way, place, isStill ? _stillSteps + 1 : 0);
        if (_stillSteps == StickPatience)
        {
            Report(athlete, "the stick moves nobody");
        }
    }

    private static bool IsInside(Vector3 place) =>
        MathF.Abs(place.X) < PitchLayout.HalfLength && MathF.Abs(place.Z) < PitchLayout.HalfWidth;

    private void Report(string athlete, string what)
    {
        var permissions = _match.Game.Root.GetRecord<PlayerActionData>();
        _report($"{what}: {_rules.GetAthleteData(athlete)?.Role} in {_actors.GetCurrentState(athlete)}, "
            + $"action {_actors.GetCurrentAction(athlete)?.GPEAction?.Id ?? "none"}, "
            + $"input {permissions.IsInputAllowed}, move {permissions.IsMoveAllowed}, ball {_rules.GetBallData().State}");
    }
}
