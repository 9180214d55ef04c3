using System.Numerics;

namespace Scene.Input;

/// <summary>What a finger, the mouse or a key that stands for them does to a control.</summary>
public sealed class PointerEvent(int id)
{
    /// <summary>0 is the mouse, above are fingers, below are keys and pad buttons.</summary>
    public int Id { get; } = id;

    /// <summary>Pixels from the lower left corner.</summary>
    public Vector2 Position { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The way since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>It was not lifted: the player has gone to another window.</summary>
    public bool IsLost { get; internal set; }

    /// <summary>Whether a key or a pad button was pressed in place of a touch.</summary>
    public bool IsKey => Id < 0;
}
