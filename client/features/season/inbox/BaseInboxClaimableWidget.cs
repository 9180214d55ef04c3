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
    private const float SecondsToMoveUp = 0.22f;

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

    /// <summary>Its time is over.</summary>
    public event Action? Expired;

    /// <summary>Where its currencies appear.</summary>
    public string LocalRewardPlacementId => _localRewardPlacement.LocalPlacementId;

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

    /// <summary>The gap closes in this step, and those behind it have their new places.</summary>
    [Operation]
    public void OnSlidingCompleted()
    {
        MoveUp(0f);
        SceneObject.Destroy();
        _onWidgetClosedCallback?.Invoke();
    }

    protected override void ManagedAwake() => _claimButton.Clicked += OnClaimPressed;

    protected override void Update()
    {
        if (_isBeingClaimed)
        {
            return;
        }

        // Until another prize has gone, this one has to wait, and looks so. It keeps the focus, or Enter would lead out of the room.
        _claimLook.Alpha = _canClaimCheckerFunction() ? 1f : 0.5f;
        if (_expirationDate < World.Clock.GetUtcNow().UtcDateTime)
        {
            SceneObject.Destroy();
            Expired?.Invoke();
        }
    }

    private void OnClaimPressed()
    {
        if (_onClaimPressedCallback is not null && _canClaimCheckerFunction())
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
        World.Tweens.Value(0f, 1f, SecondsToMoveUp, MoveUp).For(this);
    }

    /// <param name="share">How much of the way into the gap those behind it have gone.</param>
    private void MoveUp(float share)
    {
        var row = SceneObject.Parent!.Children.Skip(SceneObject.SiblingIndex).Select(card => card.GetComponent<RectTransform>()!).ToList();
        foreach (var card in row.Skip(1))
        {
            card.Shift = (row[0].AnchoredPosition - row[1].AnchoredPosition) * share;
        }
    }
}

/// <summary>What a day's mission has left.</summary>
public sealed class InboxDrillzWidget : BaseInboxClaimableWidget;

public sealed class InboxQuestsWidget : BaseInboxClaimableWidget;

/// <summary>What matches have filled.</summary>
public sealed class InboxSkillzPackWidget : BaseInboxClaimableWidget;

public sealed class InboxTournamentWidget : BaseInboxClaimableWidget;
