using Client.Core;
using Client.Core.Animation;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Input;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Tutorial.Objects;

/// <summary>The coach had said everything already.</summary>
public sealed record CoachPressedEvent;

/// <summary>
/// The coach says something, letter by letter; a press shows all of it. With a button to go on the lesson waits for that, without one it
/// goes on at once and the coach stays.
/// </summary>
public sealed class GbNarratorTutorialObject : GBTutorialUIObject, IPointerTarget
{
    private const int LettersBetweenSounds = 3;

    [ViewSetting] private readonly bool _hasExitAnimation;
    [ViewSetting] private readonly string _closeAnimationName = string.Empty;
    [ViewSetting] private readonly float _textSpeed = 60f;
    [ViewSetting] private readonly bool _canContinueWithButton;
    [ViewPart] private readonly Animator? _animator = null;
    [ViewPart] private readonly FigureView? _coach = null;
    [ViewPart] private readonly SceneObject? _continueObject = null;
    [ViewPart] private readonly Button? _continueButton = null;
    [ViewPart] private readonly List<DialoguePart> _dialogueParts = [];
    [ViewPart] private readonly GBSound? _letterSound = null;
    private bool _skipCurrentTextAnimation;
    private bool _isTalking;

    protected override bool CompletesByItself => _canContinueWithButton;

    /// <summary>The lesson's words take the place of the view's.</summary>
    public override void Prepare(TutorialEvent tutorialEvent)
    {
        if (tutorialEvent.Text is { } text && _dialogueParts is [var first, ..])
        {
            first.Label.Text = text;
        }
    }

    public void OnPointerDown(PointerEvent touch)
    {
        if (_isTalking)
        {
            _skipCurrentTextAnimation = true;
        }
        else
        {
            _broadcaster.Broadcast(new CoachPressedEvent());
        }
    }

    /// <summary>For animators that tell when they are through.</summary>
    [Operation]
    public void OnCloseAnimationCompleted() => CompleteExecution();

    protected override void OnExecute()
    {
        base.OnExecute();
        if (_coach is not null)
        {
            _module.ShowCoach(_coach.SceneObject.InstanceId).Forget();
        }

        StartRoutine(Talk());
    }

    protected override void OnDestroyActionIssued() => Close();

    private void Close()
    {
        StopAllRoutines();
        if (_hasExitAnimation)
        {
            StartRoutine(Leave());
        }
        else
        {
            CompleteExecution();
        }
    }

    private IEnumerator<Wait> Talk()
    {
        _continueObject?.SetActive(false);
        _dialogueParts.ForEach(part => part.SceneObject.SetActive(false));
        var texts = _dialogueParts.ConvertAll(part => part.Label.Text);
        (_skipCurrentTextAnimation, _isTalking) = (false, true);
        for (var i = 0; i < texts.Count && !_skipCurrentTextAnimation; i++)
        {
            _dialogueParts[i].SceneObject.SetActive(true);
            yield return Wait.For(Type(_dialogueParts[i].Label, texts[i]));
            yield return Pause(_dialogueParts[i].DelayBeforeNext);
        }

        for (var i = 0; i < texts.Count; i++)
        {
            _dialogueParts[i].Label.Text = texts[i];
            _dialogueParts[i].SceneObject.SetActive(true);
        }

        _isTalking = false;
        if (_canContinueWithButton)
        {
            _continueButton?.Clicked += Close;
            _continueObject?.SetActive(true);
        }
    }

    private IEnumerator<Wait> Type(Label label, string text)
    {
        for (var count = 0f; count < text.Length && !_skipCurrentTextAnimation;)
        {
            var before = (int)count;
            count += _textSpeed * World.Time.DeltaTime;
            label.Text = text[..Math.Min(text.Length, (int)count)];
            if (before / LettersBetweenSounds != (int)count / LettersBetweenSounds)
            {
                _letterSound?.Play();
            }

            yield return Wait.NextStep;
        }

        label.Text = text;
    }

    private Wait Pause(float seconds)
    {
        var end = World.Time.Elapsed + seconds;
        return Wait.Until(() => _skipCurrentTextAnimation || World.Time.Elapsed >= end);
    }

    private IEnumerator<Wait> Leave()
    {
        if (!_animator.TrySetTrigger("Close"))
        {
            CompleteExecution();
        }
        else if (_closeAnimationName.Length > 0)
        {
            yield return Wait.For(_animator.WaitForAnimationEnd(_closeAnimationName));
            CompleteExecution();
        }
    }
}

/// <summary>On a label: what is said in one breath.</summary>
public sealed class DialoguePart : Component
{
    public float DelayBeforeNext { get; set; }

    public Label Label => SceneObject.GetComponent<Label>()!;
}
