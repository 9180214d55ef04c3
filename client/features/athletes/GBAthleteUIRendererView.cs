using Client.Core;
using Scene.Animation;
using Scene.Objects;
using Scene.Widgets;

namespace Client.Features.Athletes;

/// <summary>A frame of a screen in which an athlete stands, whom the player may turn and tap.</summary>
public sealed class GBAthleteUIRendererView : BaseSceneBehaviour<IAthleteUIRendererModuleInternal>
{
    private FigureView _frame = null!;
    private GBAthleteUIRenderer? _usedAthleteRenderer;
    private string? _templateId;
    private TweenSequence? _resetRotationSequence;
    private float _rotationSpeed;

    /// <param name="deltaX">How far the pointer has moved.</param>
    /// <param name="rotationSpeed">Degrees for each unit of that.</param>
    public void RotateAthlete(float deltaX, float rotationSpeed)
    {
        if (_usedAthleteRenderer.IsAlive() && _usedAthleteRenderer.Athlete.IsInteractible)
        {
            // The side that the viewer sees goes along with the hand.
            _rotationSpeed = -deltaX * rotationSpeed;
            _frame.Turn += _rotationSpeed;
        }
    }

    public void BeginRotation() => _resetRotationSequence?.Kill();

    /// <summary>The athlete turns on as it was thrown, and then back by the shorter way.</summary>
    public void EndRotation(float stopTime, float pauseTime, float resetTime)
    {
        _resetRotationSequence?.Kill();
        _resetRotationSequence = World.Tweens.Sequence()
            .Append(World.Tweens.Value(_rotationSpeed, 0f, stopTime, speed => _frame.Turn += speed).For(this))
            .Wait(pauseTime)
            .Append(World.Tweens.Value(() => MathF.IEEERemainder(_frame.Turn, 360f), 0f, resetTime, turn => _frame.Turn = turn)
                .With(Ease.InOut).For(this));
        _rotationSpeed = 0f;
    }

    public void PlayRandomQuickTapAnimation()
    {
        if (_usedAthleteRenderer.IsAlive() && _templateId is not null)
        {
            _module.SetAnimationTriggerByTemplateId(_templateId, MetaAthletesAnimationsEnum.QuickTap);
            _module.PlayRandomTagLine(_templateId);
        }
    }

    protected override void ManagedAwake()
    {
        _frame = SceneObject.GetComponent<FigureView>()!;
        SubscribeToEvent<SetAthleteRendererEvent>(e =>
        {
            if (e.ViewInstanceId == SceneObject.InstanceId)
            {
                OnSetAthleteRendererViewEvent(e);
            }
        });
    }

    private void OnSetAthleteRendererViewEvent(SetAthleteRendererEvent e)
    {
        BeginRotation();
        (_templateId, _usedAthleteRenderer) = (e.TeamplateId, e.AthleteRenderer);
        _frame.Figure = e.AthleteRenderer.SceneObject;
        _frame.Stance = new FigureStance(e.Alignment.RotationXYZ.Y, e.Alignment.Scale);
        _frame.Rect.Shift = e.Alignment.Position;
        _frame.Turn = 0f;
        if (_frame.IsPortrait)
        {
            e.AthleteRenderer.Athlete.LookAtViewer();
        }
    }
}
