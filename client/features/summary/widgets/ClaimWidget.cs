using Client.Core.Animation;
using Client.Features.Lobby;
using Client.Features.Rewards;
using Client.Ui.Sound;
using Client.Ui.Widgets;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>A widget with prizes that are claimed right there, one after the other.</summary>
public abstract class ClaimWidget : MatchSummaryWidget
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly GBShowProgressionCard _lockedCard = null!;
    [ViewPart] private readonly Button _claimButton = null!;
    [ViewPart] private readonly BadgeBehaviour _claimesAmountCounter = null!;
    [ViewPart] private readonly ClaimableRewardsHelperWidget? _claimHelperWidget;
    [ViewPart] private readonly GBLocalRewardPlacement? _localRewardPlacement;
    private List<List<FieldData>> _listOfClaims = [];
    private string? _stateAfterUnlocking;

    public bool HasClaimableRewards { get; set; }

    /// <summary>Whether the button has a prize to claim.</summary>
    public bool HasNextClaimable => _listOfClaims.Count > 0;

    /// <summary>Whether the player sees that something waits.</summary>
    public bool OffersClaim => HasClaimableRewards && _claimButton.SceneObject.IsActiveInHierarchy;

    public Selectable ClaimButton => _claimButton;

    /// <summary>The one that shows the progress, and then what was won.</summary>
    protected abstract SummaryCard ProgressionCard { get; }

    /// <summary>The one that is seen: the lock's, as long as it is closed.</summary>
    protected SummaryCard ShownCard => _lockedCard.SceneObject.IsActive ? _lockedCard : ProgressionCard;

    /// <summary>From so many prizes on, their number stands at the button.</summary>
    protected virtual int LeastCounted => 2;

    /// <summary>Shows what comes next, or that there is nothing more.</summary>
    protected virtual string TriggerClaimed => "Claimed";

    /// <summary>Lets the lock spring off, and ends with <see cref="OnLockLeft"/>.</summary>
    protected virtual string TriggerUnlock => "Activate";

    /// <summary>Whether a card that stays locked wakes like the others.</summary>
    protected virtual bool WakesLocked => false;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        _claimHelperWidget?.SetDefaultData(data);
        Offer(GetClaims(data));
        var state = GetState(data);
        _stateAfterUnlocking = IsUnlocking(data) ? state : null;
        _state.Show(_stateAfterUnlocking is null ? state : "locked");
        _lockedCard.OnActivationAnimationFinishedCallback += OnLockLeft;
        _lockedCard.OnHideAnimationFinishedCallback += OnLockLeft;
        ProgressionCard.OnActivationAnimationFinishedCallback += SwitchProgressToClaimable;
    }

    /// <summary>Lets the button be pressed again: the next prize is there, or this one was refused.</summary>
    public void OfferAgain() => _claimButton.IsInteractable = true;

    protected override void Awake() => _claimButton.Clicked += OnClaimButtonPressed;

    protected override void Activate()
    {
        var isAsleep = _lockedCard.SceneObject.IsActive && _stateAfterUnlocking is null && !WakesLocked;
        if (isAsleep || !ShownCard.Animator.TrySetTrigger(_stateAfterUnlocking is null ? "Activate" : TriggerUnlock))
        {
            OnActivationAnimationFinished();
        }
    }

    protected virtual string GetState(WidgetData data) => data.GetFieldData<bool>("is_locked") && !IsUnlocking(data) ? "locked" : "open";

    /// <summary>What the match has just opened is still shown locked, and then the lock springs off.</summary>
    protected virtual bool IsUnlocking(WidgetData data) => data.GetFieldData<bool>("is_unlocking");

    /// <summary>The values of each prize that waits, its "claim_signature" among them.</summary>
    protected virtual List<List<FieldData>> GetClaims(WidgetData data) => data.GetFieldData<List<List<FieldData>>>("claims_list") ?? [];

    protected void OnClaimButtonShown()
    {
        InterfaceSound.Play("pop");
        PopulateClaimableReward(_listOfClaims[0]);
        OnActivationAnimationFinished();
    }

    /// <summary>Shows what the button claims now.</summary>
    protected virtual void PopulateClaimableReward(List<FieldData> claim)
    {
        _claimesAmountCounter.Populate(_listOfClaims.Count >= LeastCounted ? new Badge(_listOfClaims.Count) : null);
        _localRewardPlacement?.UpdatePlacementId(GetSignature());
        _claimHelperWidget?.SetRewards(new WidgetData { Fields = claim });
    }

    /// <summary>The player asks for the prize.</summary>
    /// <param name="signature">Tells the server which one.</param>
    /// <param name="localPlacementId">The place on the screen where it is to appear.</param>
    protected abstract void RequestClaim(string signature, string localPlacementId);

    /// <summary>The progress has been shown: now comes what was won.</summary>
    protected void SwitchProgressToClaimable()
    {
        if (!HasNextClaimable || !ProgressionCard.Animator.TrySetTrigger("Claimable"))
        {
            OnActivationAnimationFinished();
        }
    }

    /// <summary>The player has it: the next one has its turn, or what comes after the last.</summary>
    protected virtual void OnClaimRewardsCompleted()
    {
        Offer([.. _listOfClaims.Skip(1)]);
        OfferAgain();
        if (HasNextClaimable)
        {
            PopulateClaimableReward(_listOfClaims[0]);
            ProgressionCard.Animator.TrySetTrigger("Refresh");
        }
        else
        {
            _claimHelperWidget?.PopulateDefaultData();
            ProgressionCard.Animator.TrySetTrigger(TriggerClaimed);
        }
    }

    private void OnLockLeft()
    {
        if (_stateAfterUnlocking is not { } state)
        {
            // It has only woken up.
            OnActivationAnimationFinished();
            return;
        }

        _state.Show(state);
        _stateAfterUnlocking = null;
        StartActivateAnimation();
    }

    private void OnClaimButtonPressed()
    {
        if (HasNextClaimable)
        {
            _claimButton.IsInteractable = false;
            RequestClaim(GetSignature(), _localRewardPlacement?.LocalPlacementId ?? string.Empty);
        }
    }

    private void Offer(List<List<FieldData>> claims)
    {
        _listOfClaims = claims;
        HasClaimableRewards = HasNextClaimable;
    }

    private string GetSignature() => (string)_listOfClaims[0].Find(field => field.Id == "claim_signature")!.Token!;
}
