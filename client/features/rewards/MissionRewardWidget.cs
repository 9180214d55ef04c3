using System.Numerics;
using Client.Ui.Sound;
using Client.Ui.Widgets;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Currencies of one reward. On a screen of their own they wait to be opened and collected; where claimed, they fly at once.</summary>
public sealed class MissionRewardWidget : RewardWidget
{
    private const float SecondsToRead = 0.6f;

    [ViewPart] private readonly SceneObject _won = null!;
    [ViewPart] private readonly SceneObject? _leaguesBackground;
    [ViewPart] private readonly States? _state;
    private RectTransform? _place;
    private Action? _additionalCallbackOnClaimReward;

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

    protected override IEnumerator<Wait> Play(bool showOpaqueBackground)
    {
        _leaguesBackground?.SetActive(showOpaqueBackground);
        if (_place.IsAlive())
        {
            Stand(_place);
        }

        _additionalCallbackOnClaimReward?.Invoke();

        if (_state is not null)
        {
            _state.Show(IsAutoClaim ? "wrappedByItself" : "wrapped");
            yield return Pause(ForAPress);
            _state.Show(IsAutoClaim ? "openByItself" : "open");
        }

        InterfaceSound.Play("coin");
        var opening = StartRoutine(Animate("Clicked"));
        if (IsAutoClaim)
        {
            // Nobody presses on: the time to look at it begins when it is open.
            yield return Wait.Until(() => !opening.IsRunning);
        }

        yield return Pause(_place is not null ? SecondsToRead : ForAPress);
    }

    protected override float Leave() => Root.Flight.Launch(Piles);

    /// <summary>In the middle of a place, or as near to it as the window allows.</summary>
    private void Stand(RectTransform place)
    {
        var won = _won.GetComponent<RectTransform>()!;
        World.Layout.Run();
        var window = SceneObject.GetComponent<RectTransform>()!.Size;
        var half = Vector2.Min(won.Size, window) / 2f;
        var middle = place.Transform.TransformPoint(new Vector3(place.Rect.Center, 0f));
        won.Position = new Vector3(Vector2.Clamp(new Vector2(middle.X, middle.Y), half, window - half), middle.Z);
    }
}
