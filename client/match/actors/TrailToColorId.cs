using Client.Match.Teams;
using Scene.Objects;

namespace Client.Match.Actors;

/// <summary>Stands on a trail for kits of one colour.</summary>
public sealed class TrailToColorId : Component
{
    public TeamColorType ColorId { get; init; }
}
