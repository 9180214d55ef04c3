using Client.Core.Animation;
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
    private const string CutsceneHideStateName = "Hide";

    [ViewPart] private readonly Animator _cutsceneAnimator = null!;
    [ViewPart("originActorParent")] private readonly List<CutscenePlace> _places = [];
    [ViewPart("confetti")] private readonly List<Effect> _confetti = [];
    [ViewPart("bandColor")] private readonly List<Shape> _imagesToColors = [];
    [ViewPart("bandDeepColor")] private readonly List<Shape> _imagesToDarkestColor = [];
    [ViewPart("score")] private readonly List<Label> _scoreLabels = [];
    [ViewPart("homeFlag")] private readonly List<RawTexture> _homeFlagImages = [];
    [ViewPart("awayFlag")] private readonly List<RawTexture> _awayFlagImages = [];
    [ViewPart] private readonly Button? _skipButton;

    private TaskCompletionSource _end = new();

    /// <summary>Whether the match camera moves to the place for this cutscene.</summary>
    public bool WorksWithCamera { get; set; }

    /// <summary>In seconds.</summary>
    public float PostCutsceneDelay { get; set; }

    /// <summary>None where nobody has to wait.</summary>
    public Button? SkipButton => _skipButton;

    /// <returns>Ends when it is over or skipped. Until it is hidden, it is still to be seen.</returns>
    public Task Play(TransitionCutsceneEvent e)
    {
        _end = new TaskCompletionSource();
        _scoreLabels.ForEach(label => label.Text = e.Score);
        _homeFlagImages.ForEach(image => image.Texture = e.HomeFlag);
        _awayFlagImages.ForEach(image => image.Texture = e.AwayFlag);
        foreach (var (actor, place) in e.Actors.Zip(_places))
        {
            place.Take(actor);
        }

        // What is written on the deeper side is light.
        var colors = e.WinningTeamColor;
        var darkest = colors.SequenceColors.MinBy(color => color.R + color.G + color.B);
        _imagesToColors.ForEach(image => image.Fill = new Paint(colors.GetCutSceneColor(0)));
        _imagesToDarkestColor.ForEach(image => image.Fill = new Paint(darkest));
        SceneObject.SetActive(true);
        foreach (var effect in _confetti)
        {
            effect.Colors = colors.SequenceColors;
            effect.Play();
        }

        _cutsceneAnimator.Play(CutsceneAnimationStateName);
        StartRoutine(WaitForEnd(CutsceneAnimationStateName, PostCutsceneDelay));
        return _end.Task;
    }

    /// <summary>Ends when the banner has gone. The stage is still to be seen.</summary>
    public Task HideBanner()
    {
        StopAllRoutines();
        _end = new TaskCompletionSource();
        _cutsceneAnimator.Play(CutsceneHideStateName);
        StartRoutine(WaitForEnd(CutsceneHideStateName, delay: 0f));
        return _end.Task;
    }

    /// <summary>Before the first time its parts were awake for a moment, so that the camera knows its place here.</summary>
    public void Hide()
    {
        StopAllRoutines();
        SceneObject.SetActive(false);
        _places.ForEach(place => place.Clear());
    }

    protected override void Awake() => _skipButton?.Clicked += () => _end.TrySetResult();

    private IEnumerator<Wait> WaitForEnd(string state, float delay)
    {
        yield return Wait.For(_cutsceneAnimator.WaitForAnimationEnd(state));
        yield return Wait.Seconds(delay);
        _end.TrySetResult();
    }
}
