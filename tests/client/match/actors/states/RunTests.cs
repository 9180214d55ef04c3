using System.Numerics;
using Client.Core.Controllers;
using Client.Match;
using Client.Match.Actors;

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
}
