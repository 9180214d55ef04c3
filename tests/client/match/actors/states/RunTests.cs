using System.Numerics;
using Client.Core.Controllers;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Bridge;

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

    /// <summary>A ball that comes and goes at the border of what a runner watches must not make him whirl.</summary>
    [Fact]
    public void Whoever_watches_the_ball_on_the_run_keeps_his_eyes_on_it()
    {
        const float Border = 6f;
        const int SettledAfter = 30;

        using var match = new PlayedMatch(playsItself: true);
        match.ReleaseBall();
        var runner = match.Game.World.All<GBMatchAthleteActor>().First(actor => actor.Side == TeamSide.Away);
        var tile = match.Match.GetAthleteData(runner.ID)!.Cords;
        var way = new MovePayload(runner.ID, tile, tile, Vector2.Zero, TypeOfMovement.Run, PressSeconds: -1f);
        var turned = 0f;
        for (var step = 0; step < 3 * SettledAfter; step++)
        {
            var place = runner.Transform.Position;
            var forward = runner.Transform.Forward;
            match.Game.Do(() =>
            {
                match.Actors.StartAction(match.Match.CreateActionDataForMovement(way)!, place + (Vector3.UnitZ * 3f));
                match.Ball.Transform.Position = place - (Vector3.UnitZ * (Border + (step / 6 % 2 == 0 ? -0.5f : 0.5f)));
            });
            match.Step();
            turned += step < SettledAfter
                ? 0f
                : float.RadiansToDegrees(MathF.Acos(Math.Min(Vector3.Dot(forward, runner.Transform.Forward), 1f)));
        }

        Assert.InRange(turned, 0f, 30f);
    }
}
