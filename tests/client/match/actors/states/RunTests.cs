using System.Numerics;
using Client.Core.Controllers;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.Parameters;
using Client.Match.Actors.States;
using Client.Match.Bridge;
using Newtonsoft.Json;
using Scene.Input;
using AthleteGestureType = Engine.Board.AthleteGestureType;

namespace Tests.Client.Match.Actors.States;

public sealed class RunTests
{
    /// <summary>Who runs runs to be seen, and whoever waits for a pass does so where that pass will come down.</summary>
    [Fact]
    public void Nobody_glides_over_the_pitch_and_nobody_runs_away_from_a_pass()
    {
        const float Fast = 2.5f;
        const int LongestGlide = 9;
        const float LongestDetour = 0.5f;

        using var match = new PlayedMatch(playsItself: true);
        var places = new Dictionary<GBMatchAthleteActor, Vector3>();
        var glides = new Dictionary<GBMatchAthleteActor, int>();
        var distances = new Dictionary<GBMatchAthleteActor, float>();
        var passes = 0;
        while (!match.IsIn(MatchState.MatchEnd))
        {
            match.Step();
            foreach (var actor in match.Game.World.All<GBMatchAthleteActor>().Where(_ => match.Pitch.IsFreePlay))
            {
                var place = actor.Transform.Position;
                var speed = (place - places.GetValueOrDefault(actor, place)).Length() / actor.World.Time.DeltaTime;
                places[actor] = place;
                var clip = actor.Animator.Pose.Clip!;
                var stands = actor.Animator.IsLooping && actor.Animator.Clips[clip].Speed == 0f;
                glides[actor] = stands && speed is > Fast and < 20f ? glides.GetValueOrDefault(actor) + 1 : 0;
                Assert.True(glides[actor] <= LongestGlide, $"{actor.CurrentState?.State} at {speed:0.0} shows {clip}");

                var isWaiting = actor.CurrentState?.State == ActionState.ReceivePass && !match.Ball.IsFree();
                if (!isWaiting || match.Pitch.GetActionStateData(actor.ID, ActionState.None) is not { State: ActionState.ReceivePass } pass)
                {
                    distances.Remove(actor);
                }
                else
                {
                    var left = Vector3.Distance(place, pass.TargetPosition);
                    passes += distances.TryAdd(actor, left) ? 1 : 0;
                    Assert.True(
                        left < distances[actor] + LongestDetour,
                        $"{left - distances[actor]:0.0} farther from the pass than at first");
                }
            }
        }

        Assert.NotEqual(0, passes);
    }

    /// <summary>Who walks near the ball keeps his eyes on it, and so does somebody tired from wherever he is.</summary>
    [Theory]
    [InlineData(TypeOfMovement.Walk, 8f, false, -1f)]
    [InlineData(TypeOfMovement.Walk, 16f, false, 1f)]
    [InlineData(TypeOfMovement.Run, 8f, false, 1f)]
    [InlineData(TypeOfMovement.Run, 16f, true, -1f)]
    public void Feet_run_backwards_for_whoever_watches_the_ball(TypeOfMovement movement, float distance, bool isTired, float look)
    {
        using var match = new PlayedMatch(playsItself: true);
        var runner = match.Game.World.All<GBMatchAthleteActor>()
            .Where(actor => actor.Side == TeamSide.Away && match.Match.GetAthleteData(actor.ID)!.Role != AthleteRole.Goalkeeper)
            .MaxBy(actor => actor.Transform.Position.Z)!;
        match.ReleaseBall();

        // A walk that follows a run without a break goes on with its eyes ahead.
        match.Game.Do(() => match.Actors.StartAction(new ActionViewData(runner.ID) { State = ActionState.Idle }));
        match.StepsUntil(() => runner.CurrentState?.State == ActionState.Idle);
        for (var step = 0; step < 25; step++)
        {
            RunFromBall(match, runner, movement, distance, isTired ? [AthleteGestureType.Exhausted] : []);
        }

        Assert.Equal(look, runner.Transform.Forward.Z, tolerance: 0.1f);
        Assert.Equal(look < 0f, runner.GetAnimatorBool("Back"));
    }

    /// <summary>Data may ask for turns that are movements of their own.</summary>
    [Fact]
    public void A_turn_with_a_clip_is_seen_through_before_the_stick_leads_on()
    {
        const string Turn = "Forward To Forward";

        using var match = new PlayedMatch();
        var run = JsonConvert.DeserializeObject<MoveStateParameters>(
            """{"athleteSpeed": 4, "rotationSpeed": 16, "hasDirectionTransitions": true, "forwardRotationMinAngle": 40}""")!;
        match.Game.Root.GetRecord<StateParametersRecord>().SortedParameters[ActionState.Move] =
            [new StateParameterPair(new StateParameterDescription(ActionId: null), run)];
        match.KickOff();
        var runner = match.Game.World.All<GBMatchAthleteActor>().First(actor => actor.ID == match.Selected);
        match.Hold(Key.D).Step(20);

        match.Hold(Key.W);
        match.StepsUntil(() => runner.Animator.IsIn(Turn));
        match.LetGo(Key.W, Key.D).Hold(Key.A);
        match.StepsUntil(() => !runner.Animator.IsIn(Turn));
        Assert.True(runner.Transform.Forward is { X: > 0.5f, Z: > 0.5f }, $"{runner.Transform.Forward}");

        match.Step(20);
        Assert.True(runner.Transform.Forward.X < 0f, $"{runner.Transform.Forward}");
    }

    private static void RunFromBall(
        PlayedMatch match, GBMatchAthleteActor runner, TypeOfMovement movement, float distance, params AthleteGestureType[] gestures)
    {
        var tile = match.Match.GetAthleteData(runner.ID)!.Cords;
        var way = new MovePayload(runner.ID, tile, tile, Vector2.Zero, movement, PressSeconds: -1f);
        var place = runner.Transform.Position;
        match.Game.Do(() =>
        {
            var run = match.Match.CreateActionDataForMovement(way)!;
            run.GPEAction!.Gestures.AddRange(gestures);
            match.Actors.StartAction(run, place + (Vector3.UnitZ * 3f));

            // Somebody may have taken it.
            match.Ball.DetachBallFromAthlete();
            match.Ball.Transform.Position = place - (Vector3.UnitZ * distance);
        });
        match.Step();
    }
}
