using System.Numerics;
using Client.Match.Field;
using Scene.Rendering;

namespace Tests.Client.Match.Field;

public sealed class GoalwardsTests
{
    /// <summary>The first free way from one side to the other counts: a post ahead turns the look to the next one.</summary>
    [Theory]
    [InlineData(5f, 1f, 30f)]
    [InlineData(7f, 1f, 25f)] // 30 degrees lead to the post
    [InlineData(5f, -1f, null)] // towards the other goal, which is far away
    [InlineData(15f, 1f, null)]
    public void Whoever_runs_at_a_goal_makes_for_a_place_behind_its_line(float beforeLine, float way, float? degrees)
    {
        using var match = new PlayedMatch();
        var field = match.Game.Module<IFieldModule>();
        var from = new Vector3(PitchLayout.HalfLength - beforeLine, 0f, 0f);

        var place = field.GetProjectedGoalPosition(from, new Vector3(way, 0f, 0f), maxDistance: 10f);

        Assert.Equal(degrees is not null, place is not null);
        if (place is { } goal)
        {
            Assert.False(field.IsInBounds(goal));
            Assert.Equal(MathF.Tan(float.DegreesToRadians(degrees!.Value)), MathF.Abs(goal.Z) / (goal.X - from.X), tolerance: 0.01f);
        }
    }
}
