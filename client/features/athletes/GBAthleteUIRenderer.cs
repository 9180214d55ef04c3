using Client.Core;
using Client.Core.Animation;
using Scene.Animation;

namespace Client.Features.Athletes;

/// <summary>Gives every athlete that is made for a screen its renderer.</summary>
public sealed class GBAthleteUIRendererManager : BaseSceneBehaviour<IAthleteUIRendererModuleInternal>
{
    protected override void ManagedAwake() => SubscribeToEvent<CreateRendererEvent>(e =>
    {
        // A frame listens from its first athlete on.
        if (World.Find(e.ViewId) is { } frame && frame.GetComponent<GBAthleteUIRendererView>() is null)
        {
            frame.AddComponent<GBAthleteUIRendererView>().Initialize(_genericModule);
        }

        var renderer = e.Athlete.SceneObject.AddComponent<GBAthleteUIRenderer>();
        renderer.Initialize(_genericModule);
        renderer.SetUpRenderer(e);
    });
}

/// <summary>Keeps an athlete for the frame that shows it. Both go with the frame, or when the frame shows somebody else.</summary>
public sealed class GBAthleteUIRenderer : BaseSceneBehaviour<IAthleteUIRendererModuleInternal>
{
    private string _athleteId = string.Empty;
    private string _templateId = string.Empty;
    private Animator? _athleteAnimator;
    private int _viewId;

    public GBMetaAthlete Athlete { get; private set; } = null!;

    public void SetUpRenderer(CreateRendererEvent e)
    {
        (Athlete, _athleteId, _templateId, _viewId) = (e.Athlete, e.AthleteId, e.TemplateId, e.ViewId);
        _athleteAnimator = Athlete.SceneObject.GetComponent<Animator>();
        _module.AssignRendererToView(this, e.ViewId, e.TemplateId, e.Alignment);
    }

    public void Clean() => SceneObject.Destroy();

    protected override void ManagedAwake()
    {
        SubscribeToEvent<CleanupRenderersEvent>(e =>
        {
            if (SceneObject.InstanceId <= e.Newest)
            {
                Clean();
            }
        });
        SubscribeToEvent<SetAthleteVisibleEvent>(e =>
        {
            if (e.Id == _viewId)
            {
                SetVisible(e.IsVisible);
            }
        });
        SubscribeToEvent<ChangeRenderedAthleteAnimationEvent>(e =>
        {
            if (e.AthleteId == _athleteId)
            {
                Athlete.SetController(e.OverrideController);
            }
        });
        SubscribeToEvent<SetTriggerHashEvent>(e =>
        {
            if (IsMeant(e.AthleteId, e.TemplateId) && Has(e.TriggerHash))
            {
                _athleteAnimator.TrySetTrigger(e.TriggerHash);
            }
        });
        SubscribeToEvent<SetBoolHashEvent>(e =>
        {
            if (IsMeant(e.AthleteId, e.TemplateId) && Has(e.Hash))
            {
                _athleteAnimator.TrySetBool(e.Hash, e.Value);
            }
        });
    }

    private bool IsMeant(string? athleteId, string? templateId) =>
        athleteId == _athleteId || templateId is null || templateId == _templateId;

    private bool Has(string parameter) => _athleteAnimator?.Has(parameter) == true;

    private void SetVisible(bool isVisible)
    {
        SceneObject.SetActive(isVisible);
        if (isVisible)
        {
            Athlete.SetAnimation(MetaAthletesAnimationsEnum.IdleLoop);
        }
    }
}
