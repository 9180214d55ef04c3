using System.Numerics;
using Client.Features.Rewards;
using Client.Ui.Widgets;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season.Inbox;

/// <summary>The card of a prize that waits.</summary>
public abstract class BaseInboxClaimableWidget : FlexWidget
{
    private const float SecondsToMoveUp = 0.2f;

    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly Button _claimButton = null!;
    [ViewPart("claimButton")] private readonly CanvasGroup _claimLook = null!;
    [ViewPart] private readonly GBLocalRewardPlacement _localRewardPlacement = null!;
    [ViewPart] private readonly ViewItem _prize = null!;
    [ViewSetting] private readonly float _closeDelay = 2f;
    private Action<BaseInboxClaimableWidget, string, string, Action<bool>>? _onClaimPressedCallback;
    private Action? _onWidgetClosedCallback;
    private Func<bool> _canClaimCheckerFunction = () => true;
    private DateTime _expirationDate = DateTime.MaxValue;
    private bool _isBeingClaimed;
    private bool _isNext;

    /// <summary>Its time is over.</summary>
    public event Action? Expired;

    /// <summary>Where its currencies appear.</summary>
    public string LocalRewardPlacementId => _localRewardPlacement.LocalPlacementId;

    // Its currencies come up where it stands: it has to have moved up.
    private bool CanClaim => _canClaimCheckerFunction() && SceneObject.GetComponent<RectTransform>()!.Shift == Vector2.Zero;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        _expirationDate = data.GetFieldData<DateTime>("expires_at");
        _localRewardPlacement.UpdatePlacementId($"inbox_local_reward_{Guid.NewGuid():N}");
        foreach (var pack in PackedReward.Sort(data.GetFieldData<List<PackedReward>>("Packs") ?? []))
        {
            var prize = _prize.Create();
            prize.GetComponentInChildren<GBRewardDisplay>()!.DisplayReward(pack);
            prize.GetComponentInChildren<Label>()!.Text = PrizeLook.Of(pack).Text;
        }
    }

    /// <param name="callback">
    /// Is told the card, what it is claimed by, and where its currencies appear. It says in the end whether the prize was claimed.
    /// </param>
    public void AddClaimButtonPressedCallback(Action<BaseInboxClaimableWidget, string, string, Action<bool>> callback) =>
        _onClaimPressedCallback += callback;

    /// <param name="callback">Hears that it has left after it was claimed.</param>
    public void AddWidgetClosedCallback(Action callback) => _onWidgetClosedCallback += callback;

    public void SetCanClaimCheckerFunction(Func<bool> canClaim) => _canClaimCheckerFunction = canClaim;

    /// <summary>The prize is the player's, and its card goes.</summary>
    public void OnClaimStarted() => _animator.SetTrigger("Close");

    [Operation]
    public void OnCloseAnimationFinished() => StartRoutine(Slide());

    /// <summary>Those behind it move up.</summary>
    [Operation]
    public void OnSlidingCompleted()
    {
        var left = SceneObject.GetComponent<RectTransform>()!.AnchoredPosition.X;
        var behind = SceneObject.Parent!.Children.Select(card => card.GetComponent<RectTransform>()!)
            .Where(card => card.AnchoredPosition.X > left).ToList();
        var way = behind.Select(card => card.AnchoredPosition.X - left).DefaultIfEmpty().Min();
        SceneObject.Destroy();
        _onWidgetClosedCallback?.Invoke();
        foreach (var card in behind)
        {
            // The gap closes in this step, and nobody may see them there yet.
            World.Tweens.Value(way, 0f, SecondsToMoveUp, shift => card.Shift = new Vector2(shift, 0f)).For(card.SceneObject).StartNow(World.Time);
        }
    }

    protected override void ManagedAwake() => _claimButton.Clicked += OnClaimPressed;

    protected override void Update()
    {
        if (_isBeingClaimed)
        {
            return;
        }

        // Until another prize has gone, this one has to wait, and looks so. It keeps the focus, or Enter would lead out of the room.
        _claimLook.Alpha = CanClaim || _isNext ? 1f : 0.5f;
        if (CanClaim && _isNext)
        {
            OnClaimPressed();
        }
        else if (_expirationDate < World.Clock.GetUtcNow().UtcDateTime)
        {
            SceneObject.Destroy();
            Expired?.Invoke();
        }
    }

    private void OnClaimPressed()
    {
        // Pressed too early, it is claimed as soon as the other one has gone.
        _isNext = !CanClaim;
        if (_onClaimPressedCallback is not null && !_isNext)
        {
            _isBeingClaimed = true;
            _claimButton.IsInteractable = false;
            _onClaimPressedCallback(this, Data!.GetFieldData<string>(InboxData.ClaimSignatureId)!, LocalRewardPlacementId, OnClaimCompleted);
        }
    }

    private void OnClaimCompleted(bool success)
    {
        _isBeingClaimed = success;
        _claimButton.IsInteractable = !success;
        if (!success)
        {
            World.Input.Focus.Set(_claimButton);
        }
    }

    private IEnumerator<Wait> Slide()
    {
        yield return Wait.Seconds(_closeDelay);
        _animator.SetTrigger("Slide");
    }
}

/// <summary>What a day's mission has left.</summary>
public sealed class InboxDrillzWidget : BaseInboxClaimableWidget;

public sealed class InboxQuestsWidget : BaseInboxClaimableWidget;

/// <summary>What matches have filled.</summary>
public sealed class InboxSkillzPackWidget : BaseInboxClaimableWidget;

public sealed class InboxTournamentWidget : BaseInboxClaimableWidget;
