using Client.Core;
using Client.Core.Animation;
using Client.Features.Missions;
using Client.Match.Field;
using Client.Ui.Sound;
using Client.Ui.Widgets;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Presentation.Menu;

/// <summary>The buttons in the corner of a match, the menu that they open, and the question before leaving.</summary>
public sealed class GBInGameSettingsUI : BaseSceneBehaviour<IMatchSettingsModuleInternal>, IFlexPlaceholder
{
    private const string ShowMenu = "ShowMenu";
    private const string ShowEndMatch = "ShowEndMatch";

    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly Slider _musicVolumeSlider = null!;
    [ViewPart] private readonly Slider _sfxVolumeSlider = null!;
    [ViewPart] private readonly Button _actionButton = null!;
    [ViewPart] private readonly Button _playOnButton = null!;
    [ViewPart] private readonly Button _openOverlayButton = null!;
    [ViewPart] private readonly SceneObject _endMatchAskButtonObject = null!;
    [ViewPart] private readonly Button _endMatchAskButton = null!;
    [ViewPart] private readonly Button _endMatchFinalButton = null!;
    [ViewPart] private readonly Button _endMatchCancelButton = null!;
    [ViewPart] private readonly Button _endMatchXButton = null!;
    [ViewPart] private readonly Button _helpButton = null!;
    [ViewPart] private readonly SceneObject _helpButtonBlink = null!;
    [ViewPart] private readonly GBSound _helpSound = null!;
    [ViewPart] private readonly RectTransform _missionsContainer = null!;

    private readonly List<FlexWidget> _instantiatedWidgets = [];
    private FlexWidget? _missionProgress;

    public RectTransform Rect => _missionsContainer;

    [Operation]
    public void OnHide()
    {
        // Or the question would come back by itself with the menu.
        _animator.SetBool(ShowEndMatch, value: false);
        _animator.TrySetBool(ShowMenu, value: false);
    }

    protected override void ManagedAwake()
    {
        _musicVolumeSlider.ValueChanged += _module.SetMusicVolume;
        _sfxVolumeSlider.ValueChanged += _module.SetSFXVolume;
        _actionButton.Clicked += OnShow;
        _openOverlayButton.Clicked += _module.OpenOverlayClicked;
        _endMatchAskButton.Clicked += () => _animator.SetBool(ShowEndMatch, value: true);
        _endMatchFinalButton.Clicked += () => _module.OnExitClicked().Forget();
        _endMatchCancelButton.Clicked += () => _animator.SetBool(ShowEndMatch, value: false);
        _endMatchXButton.Clicked += OnHide;
        _helpButton.Clicked += _module.UpdateOverlay;
        _helpButton.SceneObject.SetActive(false);
        SubscribeToEvent<InGameSettingsShowEvent>(e => (e.IsVisible ? (Action)OnShow : Vanish)());
        SubscribeToEvent<SetMenuButtonVisibilityEvent>(e => _actionButton.SceneObject.SetActive(e.IsVisible));
        SubscribeToEvent<SetHelpVisibilityEvent>(e => _helpButton.SceneObject.SetActive(e.Visible));
        SubscribeToEvent<ShowHelpHintEvent>(e => StartRoutine(PointToHelp(e.Duration)));
        SubscribeToEvent<SetHelpButtonBlinkVisibilityEvent>(e => _helpButtonBlink.SetActive(e.IsVisible));
        SubscribeToEvent<SetupMatchSettingsComponentsEvent>(e => _endMatchAskButtonObject.SetActive(e.IsReturnToLobbyButtonVisible));
        SubscribeToEvent<InitSoundVolumesEvent>(ShowVolumes);
        SubscribeToEvent<InitSettingsMissionProgression>(e =>
        {
            _missionProgress = e.MissionProgression;
            _missionProgress.SceneObject.SetActive(false);
        });
        SubscribeToEvent<MissionProgressEvent>(ShowMissions);
        SubscribeToEvent<ExitingMatchEvent>(_ => SceneObject.Destroy());
    }

    /// <summary>Something else takes its place. Half gone, it would be seen on the picture that the next screen replaces.</summary>
    private void Vanish()
    {
        OnHide();
        _animator.Play("Closed");
    }

    private void OnShow()
    {
        _animator.TrySetBool(ShowMenu, value: true);
        _module.RefreshVolumes();
        World.Input.Focus.Set(_playOnButton);
    }

    // Silently: a slider has fewer steps than the volume, and would change it by showing it.
    private void ShowVolumes(InitSoundVolumesEvent volumes)
    {
        _musicVolumeSlider.SetSilently(volumes.MusicVolume);
        _sfxVolumeSlider.SetSilently(volumes.SFXVolume);
    }

    private void ShowMissions(MissionProgressEvent progress)
    {
        _instantiatedWidgets.ForEach(widget => widget.SceneObject.Destroy());
        _instantiatedWidgets.Clear();
        if (_missionProgress is null)
        {
            return;
        }

        foreach (var (place, data) in progress.WidgetData.Index())
        {
            var widget = _missionProgress.SceneObject.Copy(_missionsContainer.SceneObject).GetComponent<FlexWidget>()!;
            widget.SceneObject.SiblingIndex = place;
            widget.Populate(data);
            _module.InitializeMissionProgress(widget);
            _instantiatedWidgets.Add(widget);
        }
    }

    private IEnumerator<Wait> PointToHelp(float seconds)
    {
        _helpButton.SceneObject.SetActive(true);
        World.Tweens.PunchScale(_helpButton.SceneObject, strength: 0.25f, seconds: 1f);
        _helpButtonBlink.SetActive(true);
        _helpSound.Play();
        yield return Wait.Seconds(seconds);
        _helpButtonBlink.SetActive(false);
    }
}
