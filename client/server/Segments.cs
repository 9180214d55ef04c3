namespace Client.Server;

/// <summary>What the server tells groups of players apart by.</summary>
public sealed record SegmentKey(string Value)
{
    public static readonly SegmentKey Economy = new("economy");
    public static readonly SegmentKey Tutorial = new("tutorial");
    public static readonly SegmentKey BoardEvents = new("analytics");
}

/// <summary>The group that a player is in. Without one it equals none of the named groups.</summary>
public sealed record SegmentValue(string? Value)
{
    public static readonly SegmentValue GeneralA = new("general-a");
    public static readonly SegmentValue GroupA = new("group-a");
    public static readonly SegmentValue GroupB = new("group-b");

    /// <summary>A group may also be named by its text.</summary>
    public bool Equals(string? text) => Value == text;

    public override int GetHashCode() => Value?.GetHashCode() ?? 0;
}
