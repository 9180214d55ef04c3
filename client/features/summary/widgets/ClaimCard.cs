using Client.Core.Animation;
using Client.Features.Rewards;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>A card with prizes that are claimed right there.</summary>
public abstract class ClaimCard<TPayload> : SummaryCard<TPayload>, IClaimCard
{
    [ViewPart] protected readonly States _state = null!;
    [ViewPart] private readonly Animator _card = null!;
    [ViewPart] private readonly Animator? _lockedCard;
    [ViewPart] private readonly Label? _unlockAtRank;
    [ViewPart] private readonly Button _claimButton = null!;
    [ViewPart] private readonly Badge _claimesAmountCounter = null!;
    [ViewPart] private readonly GBLocalRewardPlacement _localRewardPlacement = null!;
    private Queue<PrizeClaim> _claims = [];
    private string? _stateAfterUnlocking;

    public bool HasClaimableRewards => _claims.Count > 0;

    public bool OffersClaim => HasClaimableRewards && _claimButton.SceneObject.IsActiveInHierarchy;

    public Selectable ClaimButton => _claimButton;

    public Action? ClaimPressed { get; set; }

    /// <summary>The one that is seen: the lock's, as long as it is closed.</summary>
    protected Animator ShownCard => _lockedCard is { SceneObject.IsActive: true } ? _lockedCard : _card;

    /// <summary>From so many prizes on, their number stands at the button.</summary>
    protected virtual int LeastCounted => 2;

    /// <summary>Shows what comes next, as far as there is anything.</summary>
    protected virtual string TriggerWhenAllIsTaken => "Claimed";

    public async Task<bool> Claim(Func<PrizeClaim, Task<bool>> claim)
    {
        // The button stays as it is: keys would go on to another one, and press that.
        if (!HasClaimableRewards || !await claim(_claims.Peek()) || !this.IsAlive())
        {
            return false;
        }

        _claims.Dequeue();
        if (HasClaimableRewards)
        {
            OfferNext();
            _card.TrySetTrigger("Refresh");
        }
        else
        {
            _card.TrySetTrigger(TriggerWhenAllIsTaken);
        }

        return true;
    }

    protected override void Awake() => _claimButton.Clicked += () => ClaimPressed?.Invoke();

    protected override IEnumerator<Wait> Activate()
    {
        if (_lockedCard is not null && _stateAfterUnlocking is not null)
        {
            yield return Wait.For(_lockedCard.PlayToEnd("Activate"));
            _state.Show(_stateAfterUnlocking);
        }

        if (!_card.SceneObject.IsActive)
        {
            yield break;
        }

        yield return Wait.For(_card.PlayToEnd("Activate"));
        yield return Wait.For(ShowProgress());
        if (HasClaimableRewards)
        {
            OfferNext();
            InterfaceSound.Play("pop");
            yield return Wait.For(_card.PlayToEnd("Claimable"));
        }
    }

    /// <param name="state">The look of the card.</param>
    /// <param name="unlockAtRank">The rank that opens it.</param>
    /// <param name="isUnlocking">Whether the lock is to spring off before the player's eyes.</param>
    /// <param name="claims">What waits on it.</param>
    protected void SetUp(string state, int? unlockAtRank, bool isUnlocking, IEnumerable<PrizeClaim> claims)
    {
        _unlockAtRank?.Text = $"{unlockAtRank}";
        _unlockAtRank?.SceneObject.Parent!.SetActive(unlockAtRank > 0);
        _stateAfterUnlocking = isUnlocking ? state : null;
        _state.Show(isUnlocking ? "locked" : state);
        _claims = new Queue<PrizeClaim>(claims);
    }

    /// <summary>Missions that the match has just opened are still shown locked, and then the lock springs off.</summary>
    protected void SetUp(MissionCardPayload missions)
    {
        var isOpen = missions.Locked is null || missions.Current is not null;
        SetUp(isOpen ? "open" : "locked", missions.UnlockAtRank, missions.IsUnlocking, missions.Claims);
    }

    protected abstract IEnumerator<Wait> ShowProgress();

    /// <summary>Shows what the button claims now.</summary>
    protected virtual void Offer(PrizeClaim claim)
    {
    }

    private void OfferNext()
    {
        _claimesAmountCounter.Count = _claims.Count >= LeastCounted ? _claims.Count : 0;
        _localRewardPlacement.UpdatePlacementId(_claims.Peek().Signature);
        Offer(_claims.Peek());
    }
}

/// <summary>For whoever claims what is pressed.</summary>
internal interface IClaimCard
{
    bool HasClaimableRewards { get; }

    /// <summary>Whether the player sees that something waits.</summary>
    bool OffersClaim { get; }

    Selectable ClaimButton { get; }

    Action? ClaimPressed { get; set; }

    /// <summary>Takes the prize that is shown, and shows what comes next.</summary>
    /// <param name="claim">Answers whether the player has the prize now.</param>
    /// <returns>False when it has stayed.</returns>
    Task<bool> Claim(Func<PrizeClaim, Task<bool>> claim);
}
