/*
 * Checks how the ball flies, bounces, scores and is met, mostly by placing it by hand in a match
 * that does not play itself. The usual path is to detach the ball from its holder, set its
 * position, launch it with data from Flight, and then run the game until the ball stops or for a
 * fixed number of steps. One test instead watches a match that plays itself for 3600 steps, and
 * one asks the interception calculator alone, without a match.
 */
using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Client.Match.Field;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;

namespace Tests.Client.Match.Actors;

public sealed class BallTests
{
    private const float Ground = 0.18f;

    [Fact]
    public void A_shot_against_the_frame_is_no_goal()
    {
        using var stage = new PlayedMatch(playsItself: false);
        var field = stage.Game.Module<IFieldModule>();
        var targets =
            from team in new[] { TeamSide.Home, TeamSide.Away }
            from layer in Enum.GetValues<ShotLayer>()
            select field.GetCrossbarTarget(new Vector2Int(team == TeamSide.Home ? 0 : 55, 15), layer, team).Position;
        // The targets share one match, so a goal from any of the shots would still show in the
        // score that is checked after the last.
        Assert.All(targets, target =>
        {
            stage.Game.Do(() =>
            {
                stage.Ball.DetachBallFromAthlete();
                // CopySign gives the offset the sign of the target's X, so the shot starts three
                // units nearer the middle at either end: for a target at 27 it starts at 24, for
                // one at -27 at -24.
                stage.Ball.Transform.Position = target - new Vector3(MathF.CopySign(3f, target.X), 0f, 0f);
                stage.Ball.MoveBallToPosition(Flight(26f, target, Curve.Straight((0f, target.Y), (1f, target.Y))), reportLoose: false);
            });
            stage.Game.Until(() => !stage.Ball.IsMoving());
            Assert.False(stage.Ball.IsBouncing());
        });
        Assert.Equal(0, stage.Match.HomeScore + stage.Match.AwayScore);
    }

    [Fact]
    public void A_flight_follows_its_curves_to_the_target_and_slow_motion_slows_it()
    {
        using var stage = new PlayedMatch(playsItself: false);
        var ball = stage.Ball;
        var start = new Vector3(0f, Ground, 0f);

        // Ten units at ten units a second, and a bump of two units half way.
        int Fly(float timeScale, out float highest)
        {
            stage.Game.Do(() =>
            {
                stage.Game.World.Time.Scale = timeScale;
                ball.DetachBallFromAthlete();
                ball.Transform.Position = start;
                var flight = Flight(10f, new Vector3(10f, Ground, 0f), Curve.Straight((0f, 0f), (0.5f, 2f), (1f, 0f)));
                ball.MoveBallToPosition(flight, reportLoose: false);
            });
            (var steps, highest) = (0, 0f);
            // The height is sampled once after each step. The exact top can fall between two
            // samples, hence a lower bound of 1.8 for a bump of 2.
            for (; ball.IsMoving(); steps++)
            {
                stage.Game.Step();
                highest = Math.Max(highest, ball.Transform.Position.Y);
            }

            return steps;
        }

        // One second of flight is about 60 steps. At half the time scale the same way takes twice
        // as many, so the bounds double from 58 and 66 to 116 and 132.
        Assert.InRange(Fly(1f, out var top), 58, 66);
        Assert.InRange(top, 1.8f, 2f);
        Assert.True(Vector3.Distance(ball.Transform.Position, new Vector3(10f, Ground, 0f)) < 0.2f, $"{ball.Transform.Position}");
        Assert.InRange(Fly(0.5f, out _), 116, 132);
    }

    [Theory]
    [InlineData(25f, 0f)]
    [InlineData(5f, 0.5f)] // A slow one stays in the net.
    public void A_shot_into_the_goal_counts_once_and_the_ball_drops_from_the_net(float speed, float depth)
    {
        using var stage = new PlayedMatch(playsItself: false);
        var ball = stage.Ball;
        stage.Game.Do(() =>
        {
            ball.DetachBallFromAthlete();
            ball.Transform.Position = new Vector3(20f, Ground, 1f);
            ball.MoveBallToPosition(Flight(speed, new Vector3(27.8f, 1.8f, 1f), Curve.Linear(0f, 1.8f)), reportLoose: true);
        });
        stage.Game.Until(() => ball.IsBouncing());
        Assert.InRange(ball.Transform.Position.Y, 1.4f, 2f);
        var lowest = float.MaxValue;
        for (var step = 0; step < 60; step++)
        {
            var before = ball.Transform.Position;
            stage.Game.Step();
            // At 25 units a second a step covers about 0.42, so a limit of 0.7 lets the ball move
            // on but not be set down elsewhere.
            Assert.InRange(Vector3.Distance(before, ball.Transform.Position), 0f, 0.7f);
            lowest = Math.Min(lowest, ball.Transform.Position.Y);
        }

        Assert.Equal((1, 0), (stage.Match.HomeScore, stage.Match.AwayScore));
        Assert.Equal(Ground, lowest, 0.02f);
        // The depth is how far behind the goal line the ball must lie at least: anywhere behind it
        // after the hard shot, half a unit after the slow one.
        Assert.InRange(ball.Transform.Position.X, PitchLayout.HalfLength + depth, PitchLayout.HalfLength + PitchLayout.GoalDepth);
    }

    [Fact]
    public void A_goalkeeper_who_turns_to_his_goal_with_the_ball_does_not_score()
    {
        using var stage = new PlayedMatch(playsItself: false);
        var keeper = stage.Match.GetAthletesData().Find(athlete => athlete is { Side: TeamSide.Home, Role: AthleteRole.Goalkeeper })!;
        var figure = stage.Game.World.All<GBMatchAthleteActor>().First(athlete => athlete.ID == keeper.ID);
        stage.Game.Do(() =>
        {
            // The match data and the scene each record who has the ball, so both are set to the
            // keeper. Looking for goals is allowed last, once the ball is in place.
            stage.Match.GetBallData().HolderID = keeper.ID;
            (figure.Transform.Position, figure.Transform.Rotation) = (new Vector3(-26.8f, 0f, 0f), Turn.Euler(0f, -90f, 0f));
            stage.Ball.AttachBallToAthlete(figure.BallParent, keeper.ID);
            stage.Ball.Transform.Position = new Vector3(-27.3f, Ground, 0f);
            stage.Ball.AllowCheckForGoals(true);
        });
        stage.Game.Step(30);

        Assert.Equal(0, stage.Match.HomeScore + stage.Match.AwayScore);
        Assert.False(stage.Ball.IsFree());
    }

    [Fact]
    public void In_play_the_ball_never_jumps_nor_sinks_into_the_ground()
    {
        using var stage = new PlayedMatch(playsItself: true);
        var (fastest, lowest) = (0f, float.MaxValue);
        var picture = stage.Ball.SceneObject.GetComponentInChildren<Prop>()!.Transform;
        for (var i = 0; i < 60 * 60; i++)
        {
            var (before, isResting) = (picture.Position, stage.Match.IsKickOffState);
            stage.Step();
            var isBehindLine = Math.Abs(before.X) > PitchLayout.HalfLength;
            // A step counts only if play was on before and after it and the ball did not start it
            // behind a goal line. Around goals and kick-offs the ball may be put elsewhere, which
            // would look like a jump.
            if (!isResting && !isBehindLine && !stage.Match.IsKickOffState)
            {
                fastest = Math.Max(fastest, Vector3.Distance(before, picture.Position));
                lowest = Math.Min(lowest, picture.Position.Y);
            }
        }

        // A hard shot is this fast. What a foot takes over, however far it reaches, rolls there.
        Assert.InRange(fastest, 0.2f, 0.8f);
        Assert.Equal(Ground, lowest, 0.01f);
    }

    /// <summary>Also one that would have been taken with the chest.</summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(1.2f)]
    public void A_ball_that_comes_to_nobody_lies_where_it_was_aimed(float height)
    {
        using var stage = new PlayedMatch(playsItself: false);
        var target = new Vector3(-10f, Ground, 11f);
        stage.ReleaseBall();
        stage.Game.Do(() =>
        {
            stage.Ball.Transform.Position = target with { X = target.X + 5f };
            ((IModule)stage.Actors).Broadcaster.Broadcast(new MoveBallToPositionEvent(Flight(18f, target, Curve.Constant(height))));
        });
        stage.Game.Until(() => !stage.Ball.IsMoving());
        Assert.True(stage.Match.IsBallLoose);
        // A flight at 1.2 ends in the air, so the ball still has to drop. Being taken by somebody
        // ends the wait too.
        stage.Game.Until(() => stage.Ball.Transform.Position.Y <= Ground || !stage.Ball.IsFree());

        Assert.True(Vector3.Distance(target, stage.Ball.Transform.Position) < 0.2f, $"{stage.Ball.Transform.Position}");
    }

    [Fact]
    public void Whoever_stands_in_the_way_of_a_pass_lets_it_by()
    {
        using var stage = new PlayedMatch(playsItself: false);
        var bystander = stage.Game.World.All<GBMatchAthleteActor>()
            .First(athlete => athlete.CurrentState?.State == ActionState.Idle && Math.Abs(athlete.Transform.Position.X) < 15f);
        var place = bystander.Transform.Position;
        stage.Game.Do(() =>
        {
            stage.Ball.DetachBallFromAthlete();
            // The flight runs from 8 units before the bystander to 4 units past him, straight
            // through the place where he stands.
            stage.Ball.Transform.Position = place with { X = place.X - 8f, Y = Ground };
            stage.Ball.MoveBallToPosition(Flight(18f, place with { X = place.X + 4f }, Curve.Constant(0f)), reportLoose: false);
        });
        var nearest = float.MaxValue;
        while (stage.Ball.IsMoving())
        {
            stage.Step();
            // The ball's height is left out, so this is a distance along the ground. At least 0.4
            // shows that the figure made way, and at most 0.8 that the ball still passed close to
            // it.
            nearest = Math.Min(nearest, Vector3.Distance(bystander.FigurePlace, stage.Ball.Transform.Position.FlattenY()));
        }

        Assert.InRange(nearest, 0.4f, 0.8f);
    }

    [Theory]
    [InlineData(5f, 3f, 5f)] // beside the way: as far along it
    [InlineData(-4f, 1f, 0.17f)] // behind the ball: the first step is the nearest
    [InlineData(30f, 0f, 10f)] // beyond the target
    public void Somebody_meets_a_ball_where_it_passes_nearest(float x, float z, float expectedX)
    {
        var world = new global::Scene.World();
        var deltaTime = world.Create("time").AddComponent<AverageDeltaTimeCalculator>();
        world.Step();
        var flight = Flight(10f, new Vector3(10f, 0f, 0f), Curve.Constant(0f));

        var (point, time, direction) = new BallInterceptionCalculator(deltaTime, world.Space)
            .GetInterceptionPointAndTime(Vector3.Zero, new Vector3(x, 0f, z), flight);

        Assert.Equal(expectedX, point.X, 0.2f);
        // The ball leaves X 0 at 10 units a second, so the time is the distance over ten: 5 is
        // reached at 0.5. For somebody behind the ball the answer is one step's way, 10 / 60 or
        // about 0.17.
        Assert.Equal(expectedX / 10f, time, 0.04f);
        Assert.Equal(1f, direction.X, 0.001f);
    }

    private static BallMovementData Flight(float speed, Vector3 target, Curve height)
    {
        var flight = new BallMovementData { Speed = speed, HeightCurve = height };
        flight.SetTargetPosition(target);
        return flight;
    }
}
