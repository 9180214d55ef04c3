using Client.Core;
using Scene.Objects;
using Scene.Widgets;

namespace Client.Features.Athletes;

/// <summary>A frame of a screen in which an athlete stands, whom the player may turn and tap.</summary>
public sealed class GBAthleteUIRendererView : BaseSceneBehaviour<IAthleteUIRendererModuleInternal>
{
    private FigureView _frame = null!;
    private GBAthleteUIRenderer? _usedAthleteRenderer;
    private string? _templateId;

    private GBAthleteUIRenderer? Renderer => _usedAthleteRenderer.IsAlive() ? _usedAthleteRenderer : null;

    /// <inheritdoc cref="GBAthleteUIRenderer.RotateAthlete"/>
    public void RotateAthlete(float deltaX, float rotationSpeed) => Renderer?.RotateAthlete(deltaX, rotationSpeed);

    public void BeginRotation() => Renderer?.BeginAthleteRotation();

    /// <inheritdoc cref="GBAthleteUIRenderer.EndAthleteRotation"/>
    public void EndRotation(float stopTime, float pauseTime, float resetTime) =>
        Renderer?.EndAthleteRotation(stopTime, pauseTime, resetTime);

    public void PlayRandomQuickTapAnimation()
    {
        if (Renderer is not null && _templateId is not null)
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
        // The frame destroys the figure before, and its renderer with it.
        (_templateId, _usedAthleteRenderer) = (e.TeamplateId, e.AthleteRenderer);
        e.AthleteRenderer.PositionAthlete(_frame, e.Alignment);
    }
}
