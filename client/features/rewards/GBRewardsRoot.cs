using Client.Core;
using Client.Ui.Widgets;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Rewards;

/// <summary>Lies over all menus and shows what was won, one thing after the other.</summary>
public sealed class GBRewardsRoot : BaseSceneBehaviour<IRewardsModuleInternal>
{
    [ViewPart] private readonly CanvasGroup _group = null!;
    [ViewPart] private readonly SceneObject _underlayInputBlock = null!;
    [ViewPart] private readonly SceneObject _backdrop = null!;
    [ViewPart] private readonly FlexPlaceholder _flexPlaceholder = null!;
    private IReadOnlyList<Canvas> _below = [];

    /// <summary>It waits while another screen is in front.</summary>
    private ShowNextRewardEvent? _next;

    public IFlexPlaceholder FlexPlaceholder => _flexPlaceholder;

    [field: ViewPart("flight")]
    public BalanceFlight Flight { get; } = null!;

    /// <summary>Not while a pack has made room for another screen.</summary>
    private bool IsVisible => _group.IsInteractable;

    private IEnumerable<ISequenceWidget> Waiting => _flexPlaceholder.SceneObject.Children.Where(child => child.IsAlive())
        .Select(child => child.GetComponent<ISequenceWidget>()).OfType<ISequenceWidget>().Where(reward => !reward.Completed);

    /// <summary>Between two rewards that fill the screen, the room behind does not flash up.</summary>
    public void Bridge(RewardWidget leaving) => _backdrop.SetActive(leaving.FillsScreen && IsCoveredAfter(leaving));

    /// <summary>Whether the next reward fills the screen, with the balances of the room behind.</summary>
    public bool IsCoveredAfter(RewardWidget leaving) =>
        Waiting.FirstOrDefault(reward => reward != leaving) is RewardWidget { FillsScreen: true };

    protected override void ManagedAwake()
    {
        SubscribeToEvent<SetInputBlockedEvent>(e => _underlayInputBlock.SetActive(e.IsInputBlocked));
        SubscribeToEvent<ShowNextRewardEvent>(e =>
        {
            _next = e;
            ShowNext();
        });
        SubscribeToEvent<SetRewardsVisibilityEvent>(e =>
        {
            SetVisible(e.IsVisible);
            ShowNext();
        });
    }

    /// <summary>Ends the wait for the last reward, also when some were not shown.</summary>
    protected override void ManagedCleanup() => _module.OnLastRewardClosed();

    private void ShowNext()
    {
        if (_next is not { } e || !IsVisible)
        {
            return;
        }

        _next = null;
        if (Waiting.FirstOrDefault() is { } reward)
        {
            reward.Show(e.AutoClaim, e.ShowOpaqueBackground);
        }
        else
        {
            _module.OnLastRewardClosed();
        }

        _backdrop.SetActive(false);
    }

    /// <summary>A new screen comes in behind those that are there: for as long as it stays, they go on unseen.</summary>
    private void SetVisible(bool isVisible)
    {
        if (IsVisible && !isVisible)
        {
            var own = SceneObject.GetComponent<Canvas>()!.Order;
            _below = [.. World.All<Canvas>().Where(canvas => canvas.IsRoot && canvas.IsEnabled && canvas.Order < own)];
        }

        _group.Show(isVisible);
        foreach (var canvas in _below)
        {
            // All come back, also who went on a visit meanwhile.
            (canvas.IsEnabled, canvas.IsCovered) = (true, !isVisible);
        }

        _below = isVisible ? [] : _below;
    }
}
