namespace Scene.Input;

/// <summary>The buttons of a gamepad, by place. The numbers are those that the window reports.</summary>
public enum PadButton
{
    None = 0,
    Up,
    Right,
    Down,
    Left,

    /// <summary>The upper one of the four: Y on most pads.</summary>
    North,
    East,
    South,
    West,
    LeftShoulder,
    LeftTrigger,
    RightShoulder,
    RightTrigger,
    Select,
    Home,
    Start,
    LeftStick,
    RightStick,
}
