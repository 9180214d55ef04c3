using System.Numerics;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Ui.Screens;
using Client.Ui.Toolkit;
using Client.Ui.Widgets;
using Client.Ui.Widgets.Components;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Views;

/// <summary>A long row of athletes in three parts: who plays for the team, who joins it next, who is still locked.</summary>
public sealed class GBBallersCollectionRoot : GBScreen<IBallersCollectionModuleInternal>
{
    private readonly List<(FlexWidget Widget, int Order)> _widgetAndOrdersList = [];
    [ViewPart("topbarCanvas")] private readonly SceneObject _topBarCanvas = null!;
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly ScrollView _collectionScrollRect = null!;
    [ViewPart] private readonly SceneObject _ownedBallersContainer = null!;
    [ViewPart] private readonly SceneObject _ownedBallers = null!;
    [ViewPart] private readonly SceneObject _currentBallerContainer = null!;
    [ViewPart("currentBallerContainer")] private readonly States _whoIsNext = null!;
    [ViewPart] private readonly RarityPaint _inProgressRarityBackground = null!;
    [ViewPart] private readonly SceneObject _currentBaller = null!;
    [ViewPart] private readonly SceneObject _lockedBallersContainer = null!;
    [ViewPart] private readonly SceneObject _lockedBallers = null!;
    [ViewPart] private readonly FlexPlaceholder _widgetsContainer = null!;

    private IEnumerable<CollectionBallerWidget> Ballers => _widgetAndOrdersList.Select(entry => entry.Widget).OfType<CollectionBallerWidget>();

    /// <summary>Where widgets stand until they are in order.</summary>
    public IFlexPlaceholder WidgetsContainer => _widgetsContainer;

    /// <param name="widget">One that has been loaded.</param>
    /// <param name="i">Its place in the list of the server.</param>
    public void AddOrderedBallerWidget(FlexWidget widget, int i) => _widgetAndOrdersList.Add((widget, i));

    /// <summary>Puts each card into its part of the row, and scrolls to the one with which the player begins.</summary>
    /// <param name="selectedBallerIndex">That card's place in the list; -1 for the athlete who joins next.</param>
    public void OrderAndReassignWidgets(int selectedBallerIndex)
    {
        _widgetAndOrdersList.Sort((x, y) => x.Order - y.Order);
        var ballers = Ballers.ToLookup(baller => baller.State);
        Fill(_ownedBallersContainer, _ownedBallers, ballers[CollectionBallerState.Owned]);
        Fill(
            _currentBallerContainer,
            _currentBaller,
            ballers[CollectionBallerState.InProgress].Concat(ballers[CollectionBallerState.LeftoverTokens]));
        SetInProgressRarityBackground(ballers[CollectionBallerState.InProgress].LastOrDefault()?.Rarity ?? AthleteRarity.None);
        Fill(_lockedBallersContainer, _lockedBallers, ballers[CollectionBallerState.Locked]);
        _whoIsNext.Show(ballers.Contains(CollectionBallerState.InProgress) || ballers.Contains(CollectionBallerState.Locked) ? "somebody" : "nobody");

        World.Layout.Run();
        var selected = _widgetAndOrdersList.Find(entry => entry.Order == selectedBallerIndex).Widget as CollectionBallerWidget;

        // Where no athlete joins next, the middle holds tokens that wait, or nothing.
        var first = selected ?? ballers[CollectionBallerState.InProgress].FirstOrDefault() ?? ballers[CollectionBallerState.Owned].LastOrDefault();
        if ((selected is null && _currentBallerContainer.IsActive ? _currentBallerContainer : first?.SceneObject) is { } middle)
        {
            _collectionScrollRect.JumpToHorizontalCenter(middle.GetComponent<RectTransform>()!);
            first?.Focus();
        }

        CullAthletes();

        static void Fill(SceneObject container, SceneObject row, IEnumerable<CollectionBallerWidget> ballers)
        {
            foreach (var baller in ballers)
            {
                baller.SceneObject.SetParent(row, keepWorldPose: false);
            }

            container.SetActive(ballers.Any());
        }
    }

    /// <summary>Whoever the row has to scroll to in order to stand as it does now.</summary>
    public CollectionBallerWidget? FindMiddle()
    {
        var row = Ballers.OrderBy(baller => MiddleOf(baller.GetBoundingTransform())).ToList();
        var middle = MiddleOf(_collectionScrollRect.Viewport!);
        return !_collectionScrollRect.HasMore(-Vector2.UnitX) ? row.FirstOrDefault()
            : !_collectionScrollRect.HasMore(Vector2.UnitX) ? row.LastOrDefault()
            : row.MinBy(baller => MathF.Abs(MiddleOf(baller.GetBoundingTransform()) - middle));

        static float MiddleOf(RectTransform rect) => rect.LocalToScreen(rect.Rect.Center).X;
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();

        // Until there is something to tell.
        _topBarCanvas.SetActive(false);
        SubscribeToEvent<PopulateComponentEvent>(_ => _topBarCanvas.SetActive(true));
        _backButton.Clicked += _module.OnBackToLobbyButtonClicked;
        _collectionScrollRect.PositionChanged += _ =>
        {
            CullAthletes();
            foreach (var baller in Ballers.Where(baller => baller.State == CollectionBallerState.InProgress))
            {
                // What was asked goes out of sight.
                baller.ClosePurchaseConfirmationPopup();
            }
        };
        World.Screen.Resized += ShowWhoeverIsInSight;
        var rootCanvasGroup = SceneObject.GetComponent<CanvasGroup>()!;
        SubscribeToEvent<SetBallersCollectionVisibilityEvent>(e =>
            (rootCanvasGroup.Alpha, rootCanvasGroup.BlocksTouches) = (e.IsVisible ? 1f : 0f, e.IsVisible));
        SubscribeToEvent<CloseBallersCollectionEvent>(_ => Close());
    }

    protected override void ManagedCleanup()
    {
        World.Screen.Resized -= ShowWhoeverIsInSight;
        base.ManagedCleanup();
    }

    private static (float Left, float Right) SidesOf(RectTransform rect) =>
        (rect.LocalToScreen(rect.Rect.Min).X, rect.LocalToScreen(rect.Rect.Max).X);

    /// <summary>A card that touches the edge is in sight.</summary>
    private static bool IsVisible(RectTransform baller, (float Left, float Right) viewport)
    {
        var (left, right) = SidesOf(baller);
        return left <= viewport.Right && right >= viewport.Left;
    }

    /// <summary>A window that has grown shows more of the row, without scrolling.</summary>
    private void ShowWhoeverIsInSight() => StartRoutine(CullWhenLaidOut());

    private IEnumerator<Wait> CullWhenLaidOut()
    {
        yield return Wait.NextStep;
        CullAthletes();
    }

    /// <summary>Of a long row, only those in sight are drawn and move.</summary>
    private void CullAthletes()
    {
        var viewport = SidesOf(_collectionScrollRect.Viewport!);
        foreach (var baller in Ballers)
        {
            var isVisible = IsVisible(baller.GetBoundingTransform(), viewport);
            if (isVisible != baller.IsVisible)
            {
                baller.SetVisible(isVisible, _module);
            }
        }
    }

    /// <summary>The athlete who joins next stands out from the row; tokens that wait do not.</summary>
    private void SetInProgressRarityBackground(AthleteRarity rarity)
    {
        _inProgressRarityBackground.SceneObject.SetActive(rarity != AthleteRarity.None);
        if (rarity != AthleteRarity.None)
        {
            _inProgressRarityBackground.Show(rarity);
        }
    }
}
