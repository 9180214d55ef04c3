using Client.Core.Tools;

namespace Client.Match.Field;

/// <summary>A place at which shots aim.</summary>
/// <param name="Tiles">Who shoots at one of these may mean it.</param>
/// <param name="Place">In the world.</param>
public sealed record ShotTarget(IReadOnlyList<Vector2Int> Tiles, WorldPositionData Place);

/// <summary>What shots along the ground and shots through the air aim at.</summary>
public sealed class GoalTargetParent
{
    public List<ShotTarget> BottomTargets { get; } = [];

    public List<ShotTarget> TopTargets { get; } = [];

    /// <summary>Any that serves the tile, or the first one when none does.</summary>
    public WorldPositionData Draw(Vector2Int tile, ShotLayer layer, Random chance)
    {
        var targets = layer == ShotLayer.Aerial ? TopTargets : BottomTargets;
        var candidates = targets.FindAll(target => target.Tiles.Contains(tile));
        return (candidates.Count > 0 ? candidates[chance.Next(candidates.Count)] : targets[0]).Place;
    }
}
