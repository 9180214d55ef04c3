using Client.Core;
using Client.Ui.Sound;
using Scene.Input;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Presentation.Overlay;

public sealed class GBMatchOverlay : BaseSceneBehaviour<IOverlayModuleInternal>
{
    // The arrows and a gamepad's buttons lead through the pages.
    private static readonly string[] PlayActions =
        ["up", "left", "down", "right", "pass", "lob", "shoot", "skill", "sprint", "tackle", "slide", "switch"];

    // Their buttons lie behind the pages.
    private static readonly string[] OpenActions = ["help", "menu"];

    [ViewPart] private readonly Button _clickArea = null!;
    [ViewPart] private readonly SceneObject _curtain = null!;
    [ViewPart] private readonly SceneObject _offenceMapRoot = null!;
    [ViewPart] private readonly Image _offenceMap = null!;
    [ViewPart] private readonly SceneObject _defenseMapRoot = null!;
    [ViewPart] private readonly Image _defenseMap = null!;
    [ViewPart("offenceToggleBtn")] private readonly List<Button> _offenceToggles = [];
    [ViewPart("defenseToggleBtn")] private readonly List<Button> _defenseToggles = [];
    [ViewPart("closeBtn")] private readonly List<Button> _closeButtons = [];
    [ViewPart] private readonly GBSound _offenseSound = null!;
    [ViewPart] private readonly GBSound _defenseSound = null!;

    /// <summary>In seconds: a page that has just opened is not closed by the same eager finger.</summary>
    [ViewSetting] private readonly float _animationDuration;

    /// <summary>Both pages wait behind their buttons.</summary>
    public void Setup()
    {
        _clickArea.Clicked += _module.UpdateOverlay;
        _closeButtons.ForEach(button => button.Clicked += _module.CloseOverlay);
        _offenceToggles.ForEach(toggle => toggle.Clicked += ToggleToOffense);
        _defenseToggles.ForEach(toggle => toggle.Clicked += ToggleToDefense);
        HideOffense();
        HideDefense();
    }

    public void ShowOffense()
    {
        _module.State = OverlayState.Offense;
        Open(_offenceMapRoot, _offenseSound);
    }

    public void HideOffense()
    {
        _offenceMap.Color = OverlayData.Transparent;
        _offenceMapRoot.SetActive(false);
    }

    public void ShowDefense()
    {
        _module.State = OverlayState.Defense;
        HideOffense();
        Open(_defenseMapRoot, _defenseSound);
    }

    public void HideDefense()
    {
        _defenseMap.Color = OverlayData.Transparent;
        _defenseMapRoot.SetActive(false);
        _clickArea.SceneObject.SetActive(false);
    }

    public void ToggleToOffense()
    {
        HideDefense();
        ShowOffense();
    }

    public void ToggleToDefense() => ShowDefense();

    protected override void ManagedAwake()
    {
        SubscribeToEvent<UpdateOverlayViewEvent>(Change);
        SubscribeToEvent<CloseOverlayEvent>(_ => SceneObject.Destroy());
    }

    /// <summary>Hides the help as soon as the player begins to play, or presses again what has opened it.</summary>
    protected override void Update()
    {
        if (IsInitialized
            && ((World.Input.State.Device == Device.Keyboard && PlayActions.Any(World.Input.WasPressed))
                || (_clickArea.SceneObject.IsActive && OpenActions.Any(World.Input.WasPressed))))
        {
            _module.CloseOverlay();
        }
    }

    private void Change(UpdateOverlayViewEvent e)
    {
        switch (e.Element, e.Visible)
        {
            case (OverlayViewElement.OffenseMap, true):
                ShowOffense();
                break;
            case (OverlayViewElement.OffenseMap, false):
                HideOffense();
                break;
            case (OverlayViewElement.DefenseMap, true):
                ShowDefense();
                break;
            case (OverlayViewElement.DefenseMap, false):
                HideDefense();
                break;
            case (OverlayViewElement.Curtain, _):
                _curtain.SetActive(e.Visible);
                break;
            case (OverlayViewElement.ButtonHints, _):
                _module.State = OverlayState.Hint;
                break;
        }
    }

    private void Open(SceneObject page, GBSound sound)
    {
        page.SetActive(true);
        sound.Play();
        StopAllRoutines();
        StartRoutine(EnableClickArea());
    }

    private IEnumerator<Wait> EnableClickArea()
    {
        _clickArea.SceneObject.SetActive(false);
        yield return Wait.Seconds(_animationDuration);

        // The help key may have closed the page meanwhile.
        _clickArea.SceneObject.SetActive(_module.State is OverlayState.Offense or OverlayState.Defense);
    }
}
