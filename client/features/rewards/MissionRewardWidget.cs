using System.Numerics;
using Client.Ui.Sound;
using Client.Ui.Widgets;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Currencies of one reward. They can be collected at once; on a screen of their own also be opened and looked at before.</summary>
public sealed class MissionRewardWidget : RewardWidget
{
    private const float Widest = 300f;
    private const float Highest = 180f;
    private const float Margin = 12f;

    // The button reaches this far beyond the card: down to where the prize was claimed.
    private const float ReachBelow = 66f;

    [ViewPart] private readonly SceneObject _won = null!;
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Button _closeButton = null!;
    [ViewPart] private readonly Button? _unopenedButton = null;

    /// <summary>Of the button, on a card that can be pressed as a whole.</summary>
    [ViewPart] private readonly RectTransform? _reach = null;
    [ViewPart] private readonly SceneObject? _leaguesBackground;
    private RectTransform? _place;
    private Action? _additionalCallbackOnClaimReward;
    private bool _isCollected;

    public override bool FillsScreen => _place is null;

    private IEnumerable<Pile> Piles => _won.GetComponentsInChildren<Pile>();

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        foreach (var pile in Piles)
        {
            pile.Size = (PileSize)data.GetFieldData<int>("BagSize");
        }
    }

    public void PlaceAt(RectTransform place) => _place = place;

    /// <summary>Called when the player sees it.</summary>
    public void SetOnClaimRewardsCallback(Action callback) => _additionalCallbackOnClaimReward = callback;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _closeButton.Clicked += Collect;
        _unopenedButton?.Clicked += Collect;
        World.Screen.Resized += Stand;

        void Collect() => _isCollected = true;
    }

    protected override void ManagedCleanup()
    {
        World.Screen.Resized -= Stand;
        base.ManagedCleanup();
    }

    protected override IEnumerator<Wait> Play(bool showOpaqueBackground)
    {
        _leaguesBackground?.SetActive(showOpaqueBackground);
        _state.Show(IsAutoClaim ? "wrappedByItself" : "wrapped");
        Stand();

        _additionalCallbackOnClaimReward?.Invoke();
        yield return Pause(ForAPress);
        InterfaceSound.Play("coin");
        if (_isCollected)
        {
            yield break;
        }

        _state.Show(IsAutoClaim ? "openByItself" : "open");
        var opening = StartRoutine(Animate("Clicked"));
        if (IsAutoClaim)
        {
            // Without a press, the time to look at it begins only when it is open.
            yield return Wait.Until(() => !opening.IsRunning);
        }

        yield return Pause(ForAPress);
    }

    protected override void Leave()
    {
        // The screen behind has the focus again while this one still fades.
        _closeButton.FocusRule = FocusRule.Never;
        if (!FillsScreen || !Root.IsCoveredAfter(this))
        {
            Root.Flight.Launch(Piles);
        }
    }

    /// <summary>Over the card that has paid it, covering a small one, or as near to it as the window allows.</summary>
    private void Stand()
    {
        if (!_place.IsAlive())
        {
            return;
        }

        var place = _place;
        var won = _won.GetComponent<RectTransform>()!;
        var wish = _won.GetComponent<LayoutElement>()!;
        wish.MinWidth = Math.Clamp(place.Rect.Width, wish.MinWidth, Widest);
        wish.MinHeight = place.Rect.Height > Highest ? wish.MinHeight : place.Rect.Height;
        World.Layout.Run();
        _reach?.SetSize(Axis.Horizontal, won.Size.X);
        _reach?.SetSize(Axis.Vertical, won.Size.Y + ReachBelow);
        var window = SceneObject.GetComponent<RectTransform>()!.Size;
        var half = (Vector2.Min(won.Size, window) / 2f) + new Vector2(Margin);
        var middle = place.Transform.TransformPoint(new Vector3(place.Rect.Center, 0f));
        won.Position = new Vector3(Vector2.Clamp(new Vector2(middle.X, middle.Y), half, window - half), middle.Z);
    }
}
