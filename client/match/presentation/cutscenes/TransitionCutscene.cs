using Client.Core.Animation;
using Client.Ui.Sound.Effects;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>One cutscene of a view: a banner across the picture and, for some, a stage for figures. Its own object is its root.</summary>
public sealed class TransitionCutscene : Component
{
    private const string CutsceneAnimationStateName = "Cutscene";

    /// <summary>The trigger and the state that it leads to.</summary>
    private const string CutsceneHideStateName = "Hide";

    [ViewPart] private readonly Animator _cutsceneAnimator = null!;
    [ViewPart("originActorParent")] private readonly List<CutscenePlace> _places = [];
    [ViewPart("confetti")] private readonly List<Effect> _confetti = [];
    [ViewPart("burst")] private readonly List<GBVFXInvoker> _bursts = [];
    [ViewPart] private readonly List<Shape> _bandColor = [];
    [ViewPart] private readonly List<Shape> _bandDeepColor = [];
    [ViewPart("score")] private readonly List<Label> _scoreLabels = [];
    [ViewPart("homeFlag")] private readonly List<RawTexture> _homeFlagImages = [];
    [ViewPart("awayFlag")] private readonly List<RawTexture> _awayFlagImages = [];
    [ViewPart] private readonly Button? _skipButton;

    /// <summary>Whether the match camera moves to the place for this cutscene.</summary>
    public bool WorksWithCamera { get; set; }

    /// <summary>In seconds.</summary>
    public float StartDelay { get; set; }

    /// <summary>In seconds.</summary>
    public float PostCutsceneDelay { get; set; }

    /// <summary>None where there is nothing to wait for.</summary>
    public Button? SkipButton => _skipButton;

    /// <summary>Each takes the colour of its number.</summary>
    private List<Shape>[] ImagesToColors => [_bandColor, _bandDeepColor];

    /// <summary>Before it is shown.</summary>
    public void Populate(TransitionCutsceneEvent e)
    {
        _scoreLabels.ForEach(label => label.Text = e.Score);
        _homeFlagImages.ForEach(image => image.Texture = e.HomeFlag);
        _awayFlagImages.ForEach(image => image.Texture = e.AwayFlag);
        _confetti.ForEach(effect => effect.Colors = e.WinningTeamColor.SequenceColors);
        _bursts.ForEach(burst => burst.Colors = e.WinningTeamColor);
        foreach (var (index, images) in ImagesToColors.Index())
        {
            images.ForEach(image => image.Fill = new Paint(e.WinningTeamColor.GetCutSceneColor(index)));
        }
    }

    public void Show(IEnumerable<CutsceneActor> actors)
    {
        SceneObject.SetActive(true);
        _confetti.ForEach(effect => effect.Play());
        foreach (var (actor, place) in actors.Zip(_places))
        {
            place.Take(actor);
        }

        _cutsceneAnimator.Play(CutsceneAnimationStateName);
    }

    /// <summary>Until everything has been shown, or the scene was hidden.</summary>
    public IEnumerator<Wait> WaitForEnd()
    {
        yield return Wait.For(_cutsceneAnimator.WaitForAnimationEnd(CutsceneAnimationStateName));
        if (PostCutsceneDelay > 0f)
        {
            yield return Wait.Seconds(PostCutsceneDelay);
        }
    }

    public void HideBanner()
    {
        if (!_cutsceneAnimator.IsIn(CutsceneHideStateName))
        {
            _cutsceneAnimator.TrySetTrigger(CutsceneHideStateName);
        }
    }

    /// <summary>The stage is still to be seen then.</summary>
    public IEnumerator<Wait> WaitForHiddenBanner() => _cutsceneAnimator.WaitForAnimationEnd(CutsceneHideStateName);

    /// <summary>Also at the start: by then its parts have been awake, and the camera has learnt its place here.</summary>
    public void Hide()
    {
        SceneObject.SetActive(false);
        _places.ForEach(place => place.Clear());
    }
}
