using System.Numerics;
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
internal sealed class PassPreview(IMatchModule match, IMatchSelectionModule selection, IMatchActorsModule actors, IMatchInputModule input, GameTime time)
{
    private const double SecondsBetweenQuestions = 0.2;
    private const float ShortPress = 0.1f;

    private double _nextQuestion;
    private string? _foreseen;

    public PassTarget? Get()
    {
        if (actors.GetBallReceiver() is { } receiver)
        {
            return match.GetAthleteData(receiver)?.Side == TeamSide.Home ? new PassTarget(receiver, IsOnItsWay: true) : null;
        }

        if (selection.SelectedActor is not { } passer || match.GetBallData().HolderID != passer.ID)
        {
            _nextQuestion = 0;
            return null;
        }

        if (time.Elapsed >= _nextQuestion)
        {
            _nextQuestion = time.Elapsed + SecondsBetweenQuestions;
            _foreseen = Foresee(passer);
        }

        return _foreseen is null ? null : new PassTarget(_foreseen, IsOnItsWay: false);
    }

    private string? Foresee(AthleteModel passer)
    {
        var press = Math.Max(input.GetPressSeconds(), ShortPress);
        var pass = match.DecideActionForButtonPress(passer.ID, UserInputAction.Pass, press, actors.GetSelectedDMV());
        return pass is null
            ? null
            : match.GetAthletesData()
                .Where(athlete => athlete.Side == passer.Side && athlete.ID != passer.ID)
                .MinBy(athlete => Vector2.DistanceSquared(athlete.Cords.ToVector2(), pass.To.ToVector2()))?.ID;
    }
}
