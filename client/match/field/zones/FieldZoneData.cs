using System.Numerics;
using Client.Core.Records;
using Client.Core.Tools;

namespace Client.Match.Field.Zones;

public sealed class FieldZoneData : BaseDataRecord
{
    public const string ZoneRootName = "FieldZoneRoot";

    /// <summary>The names of those that are marked.</summary>
    public List<string> Zones { get; } = [];

    public override string GetJSONName() => "fieldZone";
}

/// <param name="Center">In the world.</param>
/// <param name="Scale">In tiles.</param>
/// <param name="Type">What the area is for.</param>
/// <param name="Id">Its name.</param>
public sealed record CreateZoneEvent(Vector3 Center, Vector2Int Scale, FieldZoneType Type, string Id);

public sealed record DestroyZoneEvent(string Id);
