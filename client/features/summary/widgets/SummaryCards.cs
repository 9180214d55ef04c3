using Client.Core.Tools;
using Client.Ui.Toolkit;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>A card on a widget. Its animator calls it at the moments that matter, and it tells the widget.</summary>
public abstract class SummaryCard : Component
{
    public event Action? OnActivationAnimationFinishedCallback;

    [field: ViewPart("animator")]
    public Animator? Animator { get; }

    [Operation]
    public void OnActivationAnimationFinished() => OnActivationAnimationFinishedCallback?.Invoke();

    /// <summary>From now on it tells its widget nothing any more.</summary>
    public virtual void ClearCallbacks() => OnActivationAnimationFinishedCallback = null;
}

/// <summary>How the rank stands, or how a new one comes.</summary>
public sealed class MatchSummaryWidgetCard : SummaryCard
{
    /// <summary>The new rank takes the place of the old one.</summary>
    public event Action? OnRankUpMiddleAnimationCallback;

    public event Action? OnRankUpRewardAnimationCallback;

    [field: ViewPart("animatedSlider")]
    public AnimatedSlider AnimatedSlider { get; } = null!;

    /// <summary>The frame of the athlete who has come with the new rank.</summary>
    [field: ViewPart("previousAthleteRenderView")]
    public SceneObject? PreviousAthleteRenderView { get; }

    /// <summary>The frame of the athlete who will come with the next one.</summary>
    [field: ViewPart("nextAthleteRenderView")]
    public SceneObject? NextAthleteRenderView { get; }

    [Operation]
    public void OnRankUpMiddleAnimation() => OnRankUpMiddleAnimationCallback?.Invoke();

    [Operation]
    public void OnRewardAnimationBegan() => OnRankUpRewardAnimationCallback?.Invoke();

    public override void ClearCallbacks()
    {
        base.ClearCallbacks();
        (OnRankUpMiddleAnimationCallback, OnRankUpRewardAnimationCallback) = (null, null);
    }

    protected override void OnDestroy() => ClearCallbacks();
}

/// <summary>How something has come on, and the prize when it is done; or the lock before it.</summary>
public sealed class GBShowProgressionCard : SummaryCard
{
    /// <summary>It is time for numbers and bars to move.</summary>
    public event Action? OnAnimateCodeElements;

    /// <summary>It is time for a place to roll.</summary>
    public event Action? OnPlayReelAnimation;

    /// <summary>It has made room for another card.</summary>
    public event Action? OnHideAnimationFinishedCallback;

    public event Action? OnClaimButtonShownCallback;

    [Operation]
    public void AnimateCodeElements() => OnAnimateCodeElements?.Invoke();

    [Operation]
    public void PlayReelAnimation() => OnPlayReelAnimation?.Invoke();

    [Operation]
    public void OnHideAnimationFinished() => OnHideAnimationFinishedCallback?.Invoke();

    [Operation]
    public void OnClaimButtonShown() => OnClaimButtonShownCallback?.Invoke();
}

/// <summary>The way to a pack of skills.</summary>
public sealed class MatchSummarySkillzPackCard : SummaryCard
{
    [ViewPart] private readonly Label? _nextFrom;
    [ViewPart] private readonly Label? _nextTarget;
    [ViewPart] private readonly Slider? _nextSlider;

    public event Action? OnStartTextAnimation;

    public event Action? OnSwitchedProgressToClaimableCallback;

    [field: ViewPart("currentTextLabel")]
    public Label CurrentTextLabel { get; } = null!;

    [field: ViewPart("animatedSlider")]
    public AnimatedSlider AnimatedSlider { get; } = null!;

    [Operation]
    public void StartTextAnimation() => OnStartTextAnimation?.Invoke();

    [Operation]
    public void OnSwitchedProgressToClaimable() => OnSwitchedProgressToClaimableCallback?.Invoke();

    /// <summary>The way to the pack after this one.</summary>
    public void SetNextReward(int from, int to)
    {
        _nextFrom?.Text = $"{from}";
        _nextTarget?.Text = $"{to}";
        _nextSlider?.Value = from.ShareOf(to);
    }
}
