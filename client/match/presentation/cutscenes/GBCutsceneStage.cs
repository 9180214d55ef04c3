using Client.Core;
using Client.Core.Animation;
using Client.Match.Teams;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>A stage with places for figures, and a banner across the picture that says what has happened.</summary>
public abstract class GBCutsceneStage<TModule> : BaseSceneBehaviour<TModule>
    where TModule : class
{
    private const string FirstState = "Cutscene";
    private const string LastState = "Hide";

    [ViewPart]
    protected readonly Button _skipButton = null!;

    [ViewPart]
    private readonly SceneObject _stage = null!;

    [ViewPart("place")]
    private readonly List<SceneObject> _places = [];

    [ViewPart("confetti")]
    private readonly List<Effect> _confetti = [];

    [ViewPart]
    private readonly Animator _banner = null!;

    [ViewPart]
    private readonly Shape _bandColor = null!;

    [ViewPart]
    private readonly Shape _bandDeepColor = null!;

    [ViewPart]
    private readonly Label _score = null!;

    private TaskCompletionSource? _playing;

    /// <summary>Where figures stand, the most important first. They go when the cutscene is over.</summary>
    public IReadOnlyList<SceneObject> Places => _places;

    /// <summary>Ends when the banner has played, was skipped, or is gone with the match.</summary>
    public Task Play(TeamColorData colors, string score)
    {
        _score.Text = score;

        // What is written on the deeper side is light.
        var darkest = colors.SequenceColors.MinBy(color => color.R + color.G + color.B);
        (_bandColor.Fill, _bandDeepColor.Fill) = (new Paint(colors.GetCutSceneColor(0)), new Paint(darkest));
        _playing = new TaskCompletionSource();
        SetShown(true);
        foreach (var effect in _confetti)
        {
            effect.Colors = colors.SequenceColors;
            effect.Play();
        }

        _banner.Play(FirstState);
        StartRoutine(WaitForEnd());
        return _playing.Task;
    }

    protected override void ManagedAwake()
    {
        _skipButton.Clicked += End;
        SetShown(false);
    }

    protected override void ManagedCleanup() => _playing?.TrySetResult();

    private IEnumerator<Wait> WaitForEnd()
    {
        yield return Wait.For(_banner.WaitForAnimationEnd(LastState));
        End();
    }

    private void End()
    {
        StopAllRoutines();
        SetShown(false);
        foreach (var figure in _places.SelectMany(place => place.Children).ToArray())
        {
            figure.Destroy();
        }

        _playing?.TrySetResult();
    }

    private void SetShown(bool isShown)
    {
        _stage.SetActive(isShown);
        _banner.SceneObject.SetActive(isShown);
    }
}
