using System.Numerics;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Input;
using Client.Match.Selection;
using Client.Match.Sequence;
using Scene.Input;
using Scene.Objects;
using Scene.Rendering;

namespace Tests.Client.Match.Input;

/// <summary>How an athlete with the ball answers, in steps of a sixtieth of a second.</summary>
public sealed class BallControlTests : IDisposable
{
    private readonly PlayedMatch _match = new();

    public void Dispose() => _match.Dispose();

    [Fact]
    public void An_athlete_follows_the_stick_at_once()
    {
        _match.KickOff();
        var athlete = _match.Selected;
        var start = Place();
        Assert.InRange(StepsUntilMoved(() => _match.Hold(Key.D)), 1, 3);
        _match.Step(12);
        Assert.InRange(Vector3.Transform(Vector3.UnitZ, _match.Actors.GetPositionData(athlete).Rotation).X, 0.95f, 1f);
        _match.Step(18);

        // Along the middle of the tiles.
        Assert.Equal(start.Z, Place().Z, 0.5f);

        _match.LetGo(Key.D);
        Assert.InRange(_match.StepsUntil(() => !Moves()), 0, 12);
        _match.Step(30);
        Assert.False(Moves());

        int StepsUntilMoved(Action press)
        {
            var before = Place();
            press();
            return 1 + _match.StepsUntil(() => Place() != before);
        }

        bool Moves()
        {
            var before = Place();
            _match.Step();
            return Place() != before;
        }

        Vector3 Place() => _match.Actors.GetPositionData(athlete).Position;
    }

    [Theory]
    [InlineData(Key.W, -24f, 11f)]
    [InlineData(Key.D, 26f, 8f)]
    public void Whoever_runs_against_a_line_stands_there_and_runs_on_at_once_elsewhere(Key key, float x, float z)
    {
        _match.KickOff();
        var athlete = _match.Selected;
        _match.Game.Do(() =>
        {
            _match.GiveBall(athlete, new Vector3(x, 0f, z));
            _match.Actors.StartActors();
        });
        _match.Hold(key);
        _match.Step(50);
        for (var i = 0; i < 20; i++)
        {
            _match.Step();
            Assert.Equal(ActionState.Idle, _match.Pitch.GetCurrentState(athlete));
        }

        _match.LetGo(key).Hold(Key.S);
        Assert.InRange(_match.StepsUntil(() => _match.Pitch.GetCurrentState(athlete) == ActionState.Move), 0, 3);
    }

    [Theory]
    [InlineData(Key.J, 1f)] // A pass stays on the ground.
    [InlineData(Key.K, 9f)]
    public void The_ball_leaves_soon_after_the_key(Key key, float highest)
    {
        _match.KickOff();
        var athlete = _match.Selected;
        _match.Hold(key);
        _match.Step(6);
        Assert.Equal(athlete, _match.Holder);

        // Up to half a turn comes before it.
        _match.LetGo(key);
        var steps = _match.StepsUntil(() => Vector3.Distance(_match.BallPlace, _match.Actors.GetPositionData(athlete).Position) > 1.2f);
        Assert.InRange(steps, 1, 26);
        var height = 0f;
        _match.StepsUntil(() =>
        {
            height = Math.Max(height, _match.BallPlace.Y);
            return _match.Holder is not null;
        });
        Assert.InRange(height, highest - (key == Key.J ? 1f : 7.5f), highest);
    }

    [Theory]
    [InlineData(Key.J, 10)]
    [InlineData(Key.L, 33)] // A shot is seen through.
    public void Whoever_has_played_the_ball_runs_on_where_the_stick_points(Key key, int longest)
    {
        _match.KickOff();
        var athlete = _match.Selected;
        _match.Hold(Key.W).Tap(key);
        _match.StepsUntil(() => Vector3.Distance(_match.BallPlace, _match.Actors.GetPositionData(athlete).Position) > 1.2f);

        Assert.InRange(_match.StepsUntil(() => _match.Pitch.GetCurrentState(athlete) == ActionState.Move), 0, longest);
    }

    [Fact]
    public void Whoever_stands_with_the_ball_plays_it_from_everywhere_and_to_all_sides()
    {
        // On the goal line itself the ball would be in.
        const float Outermost = PitchLayout.HalfLength - 1f;

        _match.KickOff();
        var athlete = _match.Game.World.All<GBMatchAthleteActor>().Single(actor => actor.ID == _match.Selected);
        foreach (var x in new[] { -Outermost, 0f, Outermost })
        {
            foreach (var z in new[] { -PitchLayout.HalfWidth, 0f, PitchLayout.HalfWidth })
            {
                foreach (var side in new[] { Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY })
                {
                    foreach (var key in new[] { Key.J, Key.K, Key.L })
                    {
                        Place(athlete, new Vector3(x, 0f, z), side);
                        _match.StepsUntil(() => athlete.CurrentState?.State == ActionState.Idle);

                        // New buttons take no presses that were meant for the old ones.
                        _match.Step(10);
                        _match.Tap(key);

                        // On the goal line a goalkeeper may have it in the very same step.
                        Assert.InRange(_match.StepsUntil(() => !_match.Ball.IsAttachedTo(athlete.SceneObject)), 1, 30);
                    }
                }
            }
        }
    }

    [Fact]
    public void A_key_that_is_held_too_long_plays_the_ball_once()
    {
        _match.KickOff();
        _match.Hold(Key.J);
        Assert.InRange(_match.StepsUntil(() => _match.Holder is null), 55, 70);
        _match.StepsUntil(() => _match.Holder is not null);
        _match.LetGo(Key.J);
        _match.Step(20);
        Assert.NotNull(_match.Holder);
    }

    [Fact]
    public void Nobody_but_the_user_spends_a_skill_that_moves_his_athletes()
    {
        const string BurstOfSpeed = "skill:afterburner";
        const int Passes = 40;

        _match.KickOff();
        var owner = _match.Match.GetAthletesData().First(athlete => athlete.Side == TeamSide.Home && HasBurst(athlete)).ID;
        for (var i = 0; i < Passes && _match.Selected != owner; i++)
        {
            var way = _match.Actors.GetPositionData(owner).Position - _match.Actors.GetPositionData(_match.Selected).Position;
            Key[] aim = Math.Abs(way.X) > Math.Abs(way.Z) ? [way.X > 0f ? Key.D : Key.A] : [way.Z > 0f ? Key.W : Key.S];
            _match.Hold(aim).Tap(Key.J).LetGo(aim);
            _match.StepsUntil(() => _match.Holder is null);
            _match.StepsUntil(() => _match.Holder == _match.Selected, most: 3600);
            _match.Step(10);
        }

        // The whole time this athlete ran about without the ball.
        Assert.Equal(owner, _match.Selected);
        _match.Hold(Key.D, Key.Shift, Key.I);
        _match.Step(3);
        Assert.Equal(BurstOfSpeed, _match.Actors.GetCurrentAction(_match.Selected)?.GPEAction?.Id);

        static bool HasBurst(AthleteModel athlete) => athlete.Skills.Any(skill => skill.Id == BurstOfSpeed);
    }

    [Fact]
    public void The_user_gets_whoever_gets_the_ball_after_a_restart_also_who_had_it_before()
    {
        _match.KickOff();
        var receiver = _match.Selected;

        // Two teammates are equally near: one of the next kick-offs goes to the same again.
        do
        {
            // In the user's own half: the opponents' goal.
            _match.Game.Do(() => _ = _match.Game.Module<IGoalHandler>().HandleGoal(_match.Match.GetAthleteData(_match.Holder!)!));
            _match.StepsUntil(
                () => _match.Match.IsKickOffState && _match.Holder == _match.Selected && _match.Selected != receiver, most: 900);
            _match.Step(60);
            _match.Tap(Key.J);
            _match.StepsUntil(() => _match.Holder is null);
            _match.StepsUntil(() => _match.Holder is not null);

            Assert.Equal(_match.Holder, _match.Selected);
        }
        while (_match.Holder != receiver);
    }

    /// <summary>Gives the ball to somebody who stands somewhere. Nobody else moves.</summary>
    private void Place(GBMatchAthleteActor athlete, Vector3 place, Vector2 side) => _match.Game.Do(() =>
    {
        // Whoever asks for many places needs more than one match.
        _match.Timer.SetDuration(90);
        _match.GiveBall(athlete.ID, place);
        (athlete.Transform.Position, athlete.Transform.Rotation) = (place, Turn.Towards(side.ConvertVec2ToXZ()));
        _match.Actors.SetDirectionVector(side);
        _match.Game.Module<IMatchSelectionModule>().Select(athlete.ID);
        _match.Game.Module<IMatchInputModule>().SetState(MatchInputState.Offence);
    });
}
