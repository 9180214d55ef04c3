namespace Scene.Input;

/// <summary>What the player holds in hand right now. Signs on the screen follow it.</summary>
public enum Device
{
    Mouse,
    Keyboard,
    Gamepad,
}
