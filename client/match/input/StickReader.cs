using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ui;
using Client.Match.Input.Controls;
using Scene.Objects;
using Scene.Time;

namespace Client.Match.Input;

/// <summary>Asks the stick and the sprint button where the athlete shall run, and how fast.</summary>
internal sealed class StickReader(IMatchInputModuleInternal module, KORVUJoystick joystick, GameTime time, Func<bool> isSprintKeyHeld)
{
    // A worn stick never comes quite to rest.
    private const float RestingLength = 0.1f;
    private const float SameDirection = 1e-5f;

    private Vector2 _previous;
    private double _firstSprintInput = double.NegativeInfinity;
    private double? _tackleDownSince;
    private bool _isSprintButtonDown;

    public bool HeldTackle => time.Elapsed - _tackleDownSince > module.GetMaxIntensity(InputButtonType.Tackle);

    public bool IsSprintRequested =>
        !module.IsKickOffState()
        && (_isSprintButtonDown
            || isSprintKeyHeld()
            || module.SprintRequested(Direction)
            || time.Elapsed - _firstSprintInput < module.SprintBurstSeconds);

    public Vector2 Direction
    {
        get
        {
            var direction = joystick.Direction;
            return direction.EqualsWithTolerance(_previous, SameDirection) && direction.Length() < RestingLength ? Vector2.Zero : direction;
        }
    }

    public void PressTackle() => _tackleDownSince = time.Elapsed;

    public void ReleaseTackle() => _tackleDownSince = null;

    public void PressSprint()
    {
        _isSprintButtonDown = true;
        if (Direction != Vector2.Zero)
        {
            module.HandleSprint(Direction, module.InputDelay);
            module.UpdateStaminaView(StaminaViewMode.Visible);
            _firstSprintInput = time.Elapsed;
        }
    }

    public void ReleaseSprint()
    {
        _isSprintButtonDown = false;
        module.UpdateStaminaView(StaminaViewMode.HideWhenFull);
    }

    /// <summary>Runs as long as the panel.</summary>
    public IEnumerator<Wait> Run()
    {
        while (true)
        {
            if (HeldTackle && !module.IsKickOffState())
            {
                module.HandleAutoSteal(module.InputDelay);
                yield return Wait.Seconds(module.InputDelay);
                continue;
            }

            var direction = Direction;
            if (module.HandleMoveSkill(direction))
            {
                yield return Wait.NextStep;
                continue;
            }

            if (direction != Vector2.Zero || _previous != Vector2.Zero)
            {
                Steer(direction);
            }

            yield return Wait.Seconds(module.InputDelay);
        }
    }

    private void Steer(Vector2 direction)
    {
        var (wasSprint, isSprint) = (module.SprintRequested(_previous), module.SprintRequested(direction));
        var isRequested = IsSprintRequested;
        if (isSprint && !wasSprint && isRequested)
        {
            module.UpdateStaminaView(StaminaViewMode.Visible);
        }
        else if (wasSprint && !isSprint)
        {
            module.UpdateStaminaView(StaminaViewMode.HideWhenFull);
        }

        // Letting go of the stick means to stand, also with the sprint button down.
        if (isRequested && direction != Vector2.Zero)
        {
            module.HandleSprint(direction, module.InputDelay);
        }
        else
        {
            module.HandleMove(direction, isSprint && !wasSprint);
        }

        _previous = direction;
    }
}
