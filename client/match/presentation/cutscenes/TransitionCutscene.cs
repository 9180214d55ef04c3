using Client.Core.Animation;
using Client.Match.Teams;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>One cutscene of a view: a banner across the picture and, for some, a stage for figures. Its own object is its root.</summary>
public sealed class TransitionCutscene : Component
{
    private const string State = "Cutscene";
    private const string HideState = "Hide";

    [ViewPart]
    private readonly Animator _cutsceneAnimator = null!;

    [ViewPart("originActorParent")]
    private readonly List<SceneObject> _actorParents = [];

    [ViewPart("confetti")]
    private readonly List<Effect> _confetti = [];

    [ViewPart("bandColor")]
    private readonly List<Shape> _imagesToColors = [];

    [ViewPart("bandDeepColor")]
    private readonly List<Shape> _imagesToDarkestColor = [];

    [ViewPart]
    private readonly Label? _score;

    [ViewPart]
    private readonly RawTexture? _homeFlag;

    [ViewPart]
    private readonly RawTexture? _awayFlag;

    [ViewPart]
    private readonly Button? _skipButton;

    private TaskCompletionSource _end = new();

    /// <summary>Whether the match camera moves to the place for this cutscene.</summary>
    public bool WorksWithCamera { get; set; }

    /// <summary>In seconds.</summary>
    public float PostCutsceneDelay { get; set; }

    /// <summary>None where nobody has to wait.</summary>
    public Button? SkipButton => _skipButton;

    /// <param name="actors">Who takes the places, the most important first. They go when the cutscene is over.</param>
    /// <param name="colors">Of the side that it is about.</param>
    /// <param name="score">None where it does not matter.</param>
    /// <returns>Ends when it is over or skipped. Until it is hidden, it is still to be seen.</returns>
    public Task Play(IReadOnlyList<SceneObject> actors, TeamColorData colors, ScoreSign? score)
    {
        _end = new TaskCompletionSource();
        _score?.Text = score?.Text ?? string.Empty;
        _homeFlag?.Texture = score?.HomeFlag ?? string.Empty;
        _awayFlag?.Texture = score?.AwayFlag ?? string.Empty;
        foreach (var (actor, place) in actors.Zip(_actorParents))
        {
            actor.PlaceAt(place);
        }

        // What is written on the deeper side is light.
        var darkest = colors.SequenceColors.MinBy(color => color.R + color.G + color.B);
        _imagesToColors.ForEach(image => image.Fill = new Paint(colors.GetCutSceneColor(0)));
        _imagesToDarkestColor.ForEach(image => image.Fill = new Paint(darkest));
        SceneObject.SetActive(true);
        foreach (var effect in _confetti)
        {
            effect.Colors = colors.SequenceColors;
            effect.Play();
        }

        _cutsceneAnimator.Play(State);
        StartRoutine(WaitForEnd(State, PostCutsceneDelay));
        return _end.Task;
    }

    /// <summary>Ends when the banner has gone. The stage is still to be seen.</summary>
    public Task HideBanner()
    {
        StopAllRoutines();
        _end = new TaskCompletionSource();
        _cutsceneAnimator.Play(HideState);
        StartRoutine(WaitForEnd(HideState, delay: 0f));
        return _end.Task;
    }

    /// <summary>Before the first time its parts were awake for a moment, so that the camera knows its place here.</summary>
    public void Hide()
    {
        StopAllRoutines();
        SceneObject.SetActive(false);
        foreach (var actor in _actorParents.SelectMany(place => place.Children).ToArray())
        {
            actor.Destroy();
        }
    }

    protected override void Awake() => _skipButton?.Clicked += () => _end.TrySetResult();

    private IEnumerator<Wait> WaitForEnd(string state, float delay)
    {
        yield return Wait.For(_cutsceneAnimator.WaitForAnimationEnd(state));
        yield return Wait.Seconds(delay);
        _end.TrySetResult();
    }
}
