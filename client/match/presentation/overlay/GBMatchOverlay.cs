using Client.Core;
using Client.Ui.Sound;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Presentation.Overlay;

public sealed class GBMatchOverlay : BaseSceneBehaviour<IOverlayModuleInternal>
{
    // A page that has just opened is not closed by the same eager finger.
    private const float AnimationDuration = 0.25f;

    [ViewPart]
    private readonly Button _clickArea = null!;

    [ViewPart]
    private readonly SceneObject _offenceMapRoot = null!;

    [ViewPart]
    private readonly SceneObject _defenseMapRoot = null!;

    [ViewPart("offenceToggleBtn")]
    private readonly List<Button> _offenceToggles = [];

    [ViewPart("defenseToggleBtn")]
    private readonly List<Button> _defenseToggles = [];

    [ViewPart]
    private readonly GBSound _pageSound = null!;

    protected override void ManagedAwake()
    {
        _clickArea.Clicked += _module.UpdateOverlay;
        _offenceToggles.ForEach(toggle => toggle.Clicked += () => _module.ShowPage(OverlayPage.Offense));
        _defenseToggles.ForEach(toggle => toggle.Clicked += () => _module.ShowPage(OverlayPage.Defense));
        SubscribeToEvent<ShowOverlayPageEvent>(e => Show(e.Page));
        SubscribeToEvent<CloseOverlayEvent>(_ => SceneObject.Destroy());
    }

    private void Show(OverlayPage page)
    {
        _offenceMapRoot.SetActive(page == OverlayPage.Offense);
        _defenseMapRoot.SetActive(page == OverlayPage.Defense);
        _clickArea.SceneObject.SetActive(false);
        if (page != OverlayPage.None)
        {
            _pageSound.Play();
            StartRoutine(WaitForClicks());
        }
    }

    private IEnumerator<Wait> WaitForClicks()
    {
        yield return Wait.Seconds(AnimationDuration);
        _clickArea.SceneObject.SetActive(true);
    }
}
