using System.Numerics;

namespace Client.Match.Actors.States;

/// <summary>Tells the animator where an athlete's feet run while the body may look elsewhere.</summary>
internal sealed class MoveDirections(IAthleteStateProvider athlete)
{
    // In the order of the directions.
    private static readonly string[] DirectionBools = ["Forward", "Back", "Left", "Right"];

    public MoveState.MoveDirection Current { get; private set; } = MoveState.MoveDirection.Undecided;

    /// <summary>Whoever runs on without it runs ahead.</summary>
    public void Forget()
    {
        Current = MoveState.MoveDirection.Undecided;
        Clear();
    }

    public MoveState.MoveDirection GetDirectionType(Vector3 direction)
    {
        const float Quarter = 45f;

        var angle = athlete.AngleTo(direction);
        return Math.Abs(angle) <= Quarter ? MoveState.MoveDirection.Forward
            : Math.Abs(angle - 90f) <= Quarter ? MoveState.MoveDirection.Right
            : Math.Abs(angle) >= 180f - Quarter ? MoveState.MoveDirection.Back
            : MoveState.MoveDirection.Left;
    }

    public void SetDirection(MoveState.MoveDirection direction)
    {
        Current = direction;
        if (!athlete.GetAnimatorBool(DirectionBools[(int)direction]))
        {
            Clear();
            athlete.SetAnimatorBool(DirectionBools[(int)direction], true);
        }
    }

    public void Clear() => Array.ForEach(DirectionBools, name => athlete.SetAnimatorBool(name, false));
}
