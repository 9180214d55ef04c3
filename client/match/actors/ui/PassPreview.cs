using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Match.Bridge;
using Client.Match.Input;
using Client.Match.Selection;
using Scene.Time;

namespace Client.Match.Actors.Ui;

/// <summary>
/// Foresees whom a pass of the user would find. Only the engine knows: it weighs direction, distance and opponents, so it is asked for the
/// very decision that letting the key go now would get, a few times a second.
/// </summary>
internal sealed class PassPreview(BaseClient client)
{
    private const double SecondsBetweenQuestions = 0.2;
    private const float ShortPress = 0.1f;

    private readonly IMatchModule _matchModule = client.Modules.Get<IMatchModule>();
    private readonly IMatchSelectionModule _selectionModule = client.Modules.Get<IMatchSelectionModule>();
    private readonly IMatchActorsModule _actorsModule = client.Modules.Get<IMatchActorsModule>();
    private readonly IMatchInputModule _matchInput = client.Modules.Get<IMatchInputModule>();
    private readonly GameTime _time = client.World.Time;
    private double _nextQuestion;
    private string? _receiver;
    private float _reach;

    private AthleteModel? Passer => _selectionModule.HasBall ? _selectionModule.SelectedActor : null;

    public PassTarget? GetTarget()
    {
        if (_actorsModule.GetBallReceiver() is { } receiver)
        {
            // A shot of the opponents is on its way to the user's goalkeeper, too.
            var isPass = _matchModule.GetAthleteData(receiver)?.Side == TeamSide.Home
                && _actorsModule.GetCurrentAction(receiver)?.State != ActionState.GKSave;
            return isPass ? new PassTarget(receiver, IsOnItsWay: true) : null;
        }

        if (Passer is not { } passer)
        {
            _nextQuestion = 0;
            return null;
        }

        if (_time.Elapsed >= _nextQuestion)
        {
            _nextQuestion = _time.Elapsed + SecondsBetweenQuestions;
            Foresee(passer);
        }

        return _receiver is null ? null : new PassTarget(_receiver, IsOnItsWay: false);
    }

    public PassAim? GetAim() => Passer is { } passer && _matchInput.GetPressSeconds(InputButtonType.Pass) > 0f
        ? new PassAim(_actorsModule.GetPositionData(passer.ID).Position, _actorsModule.GetSelectedDMV(), _reach)
        : null;

    private void Foresee(AthleteModel passer)
    {
        var press = Math.Max(_matchInput.GetPressSeconds(InputButtonType.Pass), ShortPress);
        var pass = _matchModule.DecideActionForButtonPress(passer.ID, UserInputAction.Pass, press, _actorsModule.GetSelectedDMV());
        if (pass is null)
        {
            _receiver = null;
            return;
        }

        var target = pass.To.ToVector2();
        _reach = Vector2.Distance(target, passer.Cords.ToVector2());
        _receiver = _matchModule.GetAthletesData()
            .Where(athlete => athlete.Side == passer.Side && athlete.ID != passer.ID)
            .MinBy(athlete => athlete.Cords.ToVector2().SqrDistance(target))?.ID;
    }
}
