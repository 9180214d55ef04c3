using Client.Core;
using Client.Features.Athletes;
using Client.Ui.Widgets;
using Scene.Layout;
using Scene.Views;

namespace Client.Features.Ballers;

public enum CollectionBallerState
{
    Owned = 0,

    /// <summary>Joins the team next.</summary>
    InProgress = 1,

    Locked = 2,

    /// <summary>No athlete, but tokens that wait for the next one.</summary>
    LeftoverTokens = 3,
}

/// <summary>A place in the collection. What stands there depends on whether the player has the athlete.</summary>
public sealed class CollectionBallerWidget : FlexWidget
{
    [ViewPart] private readonly CanvasGroup _ballerStateParent = null!;
    [ViewPart] private readonly ViewItem _ownedBallerWidget = null!;
    [ViewPart] private readonly ViewItem _inProgressBallerWidget = null!;
    [ViewPart] private readonly ViewItem _lockedBallerWidget = null!;
    [ViewPart] private readonly ViewItem _leftoverTokensWidget = null!;
    private CollectionBallerStateWidget? _stateWidget;

    public CollectionBallerState State { get; private set; }

    /// <summary>None on the card of tokens that wait.</summary>
    public string? TemplateId => Data?.GetFieldData<string>(CollectionBallerWidgetMapper.AthleteTemplateId);

    public AthleteRarity Rarity => (AthleteRarity)(Data?.GetFieldData<int>(CollectionBallerWidgetMapper.AthleteRarityId) ?? 0);

    /// <summary>Whether any of it is in sight.</summary>
    public bool IsVisible { get; private set; } = true;

    /// <summary>Ends when the athlete stands there.</summary>
    public TaskCompletionSource AthleteRenderedTaskCompletionSource { get; } = new();

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        (State, var pattern) = data.GetFieldData<string>(CollectionBallerWidgetMapper.BallerStateId) switch
        {
            "owned_athlete" => (CollectionBallerState.Owned, _ownedBallerWidget),
            "athlete_unlock_progress" => (CollectionBallerState.InProgress, _inProgressBallerWidget),
            "locked_athlete" => (CollectionBallerState.Locked, _lockedBallerWidget),
            "leftover_athlete_tokens" => (CollectionBallerState.LeftoverTokens, _leftoverTokensWidget),
            _ => default((CollectionBallerState, ViewItem?)),
        };
        _stateWidget = pattern?.Create<CollectionBallerStateWidget>(_ballerStateParent.SceneObject);
        _stateWidget?.Populate(data);
    }

    public void Focus() => _stateWidget?.Focus();

    public Task LoadAthleteAsset(IAthleteUIRendererModule renderer) =>
        AthleteRenderedTaskCompletionSource.EndWith(() => _stateWidget?.LoadAthleteAsset(renderer) ?? Task.CompletedTask);

    /// <param name="openBallerScreen">Called with who has been chosen.</param>
    public void SetUpOpenBallerScreenCallback(Action<string> openBallerScreen) =>
        _stateWidget?.SetUpOpenBallerScreenCallback(openBallerScreen);

    public void SetupGemPurchase() => _stateWidget?.SetupGemPurchase();

    public void ClosePurchaseConfirmationPopup() => _stateWidget?.ClosePurchaseConfirmationPopup();

    public RectTransform GetBoundingTransform() => _stateWidget?.BoundingTransform ?? SceneObject.GetComponent<RectTransform>()!;

    /// <summary>An athlete who is out of sight is neither drawn nor moved.</summary>
    public void SetVisible(bool isVisible, IBallersCollectionModuleInternal collection)
    {
        IsVisible = isVisible;

        // Not switched off: keys lead there, and the row follows them.
        _ballerStateParent.Alpha = isVisible ? 1f : 0f;
        if (TemplateId is not null && _stateWidget is not null)
        {
            collection.SetRendererVisible(_stateWidget.SceneObject.InstanceId, isVisible);
        }
    }

    protected override void ManagedOnDestroy() => AthleteRenderedTaskCompletionSource.LetGoOn();
}
