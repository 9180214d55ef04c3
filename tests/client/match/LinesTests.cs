using Client.Core.Controllers;
using Client.Match;
using Client.Match.Bridge;
using Client.Match.Selection;
using Scene.Input;
using Scene.Rendering;

namespace Tests.Client.Match;

/// <summary>What somebody learns who only ever runs on with the ball.</summary>
public sealed class LinesTests : IDisposable
{
    private readonly PlayedMatch _match = new();

    private AthleteModel? Selected => _match.Game.Module<IMatchSelectionModule>().SelectedActor;

    private string? Holder => _match.Match.GetBallData().HolderID;

    public void Dispose() => _match.Dispose();

    [Fact]
    public void The_ball_stays_inside_the_lines_and_is_won_by_somebody_there()
    {
        PlayToFirstTouch();
        var runner = Holder;

        // The line close by: on the way to the other one he may lose the ball.
        _match.Hold(Key.W);

        var highest = 0f;
        _match.Game.Until(() =>
        {
            highest = Math.Max(highest, _match.Actors.GetBallPositionData().Position.Z);
            return Holder != runner;
        });

        Assert.InRange(highest, PitchLayout.HalfWidth - 1f, PitchLayout.HalfWidth + 0.2f);
    }

    [Fact]
    public void A_goalkeeper_stays_in_his_box_and_plays_the_ball_after_four_seconds_by_himself()
    {
        PlayToFirstTouch();
        _match.Game.Do(() => _match.Match.SetGoalieSave(TeamSide.Home));
        var keeper = _match.Match.GetAthletesData().Find(athlete => athlete is { Side: TeamSide.Home, Role: AthleteRole.Goalkeeper })!;
        _match.Game.Until(() => Holder == keeper.ID && Selected?.ID == keeper.ID);
        _match.Hold(Key.D);

        var (farthest, steps) = (-PitchLayout.HalfLength, 0);
        _match.Game.Until(() =>
        {
            steps++;
            farthest = Math.Max(farthest, _match.Actors.GetPositionData(keeper.ID).Position.X);
            return Holder != keeper.ID;
        });

        Assert.InRange(farthest, -PitchLayout.HalfLength, -PitchLayout.HalfLength + 10f);
        Assert.InRange(steps, 4 * 60, 5 * 60);
    }

    private void PlayToFirstTouch()
    {
        _match.Tap(Key.J);
        _match.Game.Until(() => !_match.Match.IsKickOffState && Holder != null && Selected?.ID == Holder);
        Assert.True(_match.IsIn(MatchState.MatchStart));
    }
}
