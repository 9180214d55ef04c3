using System.Numerics;
using Client.Core.Tools;

namespace Client.Match.Actors;

/// <summary>Nobody stands in somebody else: bodies that come too close give way, both a little.</summary>
internal static class AthleteSpacing
{
    // Less than the reach of a foot, so that nobody is pushed away from a ball.
    private const float Distance = 0.55f;

    /// <summary>How many times the missing distance a second.</summary>
    private const float Rate = 8f;

    public static void KeepApart(IReadOnlyList<GBMatchAthleteActor> athletes)
    {
        for (var i = 0; i < athletes.Count; i++)
        {
            for (var j = i + 1; j < athletes.Count; j++)
            {
                var way = (athletes[j].Transform.Position - athletes[i].Transform.Position).FlattenY();
                var distance = way.Length();
                if (distance < Distance)
                {
                    // Two on the very same spot have to begin somewhere.
                    var direction = distance > 0f ? way / distance : Vector3.UnitZ;
                    var speed = (Distance - distance) * Rate / 2f;
                    athletes[i].MoveToDirection(-direction, speed);
                    athletes[j].MoveToDirection(direction, speed);
                }
            }
        }
    }
}
