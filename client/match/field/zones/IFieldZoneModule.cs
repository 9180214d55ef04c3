using Client.Core.Tools;

namespace Client.Match.Field.Zones;

/// <summary>Marks areas of the pitch to which the user is to go.</summary>
public interface IFieldZoneModule
{
    Task Setup();

    /// <param name="from">One corner.</param>
    /// <param name="to">The opposite one.</param>
    /// <param name="type">What the area is for.</param>
    /// <param name="id">By this name it is removed.</param>
    void CreateZone(Vector2Int from, Vector2Int to, FieldZoneType type, string id);

    void DestroyZone(string id);
}

/// <summary>What the areas ask for.</summary>
public interface IFieldZoneModuleInternal
{
    void ZoneEntered(string zoneId, string athleteId);

    void ZoneLeft(string zoneId, string athleteId);

    /// <summary>Whether the user controls this athlete.</summary>
    bool ShouldSelect(string actorId);
}

public enum FieldZoneType
{
    Move = 0,
    Limit = 1,
}
