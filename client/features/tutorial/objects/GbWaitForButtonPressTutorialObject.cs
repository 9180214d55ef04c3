using Client.Ui.Spotlight;
using Scene.Input;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Tutorial.Objects;

/// <summary>
/// Points at something until the player presses it. It never stands in the way: whoever presses anything else has another idea, and the
/// lesson goes on as well.
/// </summary>
public sealed class GbWaitForButtonPressTutorialObject : GBTutorialUIObject, IPointerTarget
{
    // What it points at may be on its way.
    private const float Patience = 1f;

    [ViewSetting] private readonly bool _spotlight = true;
    [ViewSetting] private readonly SpotlightState _state = SpotlightState.Spotlight;
    [ViewSetting] private readonly SpotlightHandType _hand = SpotlightHandType.Default;
    [ViewSetting] private readonly bool _customOrder;
    [ViewSetting] private readonly int _order;

    private IReadOnlyList<string> _spotlightIds = [];
    private SceneObject? _target;

    protected override bool CompletesByItself => true;

    public override void Prepare(TutorialEvent tutorialEvent) => _spotlightIds = tutorialEvent.Targets;

    /// <summary>Its view lies under all others and hears of the presses that nothing else wants.</summary>
    public void OnPointerDown(PointerEvent touch) => CompleteExecution();

    protected override void OnExecute()
    {
        base.OnExecute();
        World.Input.Pressed += OnPressed;
        if (_spotlight)
        {
            StartRoutine(Point());
        }
    }

    protected override void OnExecutionCompleted()
    {
        if (_target is not null)
        {
            _module.ChangeSpotlight(_spotlightIds, SpotlightState.Default, SpotlightHandType.None, delaySeconds: 0);
        }
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        SubscribeToEvent<CoachPressedEvent>(_ => CompleteExecution());
    }

    protected override void ManagedCleanup()
    {
        World.Input.Pressed -= OnPressed;
        base.ManagedCleanup();
    }

    private void OnPressed(Selectable control) => CompleteExecution();

    private IEnumerator<Wait> Point()
    {
        var latest = World.Time.Elapsed + Patience;
        yield return Wait.Until(() => (_target = FindTarget()) is not null || World.Time.Elapsed >= latest);
        if (_target is not null)
        {
            if (_customOrder)
            {
                _module.ChangeSpotlight(_spotlightIds, _state, _order, _hand, delaySeconds: 0);
            }
            else
            {
                _module.ChangeSpotlight(_spotlightIds, _state, _hand, delaySeconds: 0);
            }

            // Keys press it as well.
            World.Input.Focus.Set(_target.GetComponentInChildren<Selectable>());
            yield return Wait.Until(() => !_target.IsAlive() || !_target.IsActiveInHierarchy);
        }

        CompleteExecution();
    }

    private SceneObject? FindTarget() => World.All<GBSpotlightableObject>()
        .FirstOrDefault(element => element.IsInitialized && _spotlightIds.Contains(element.Id))?.SceneObject;
}
