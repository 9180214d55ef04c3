namespace Engine.Actions.Execute;

/// <summary>Whether an athlete who opens a challenge stays where it is or runs to the action's target.</summary>
public enum MoveToMode
{
    Hold = 0,
    Follow = 1,
}
