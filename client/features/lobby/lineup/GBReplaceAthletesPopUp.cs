using Client.Core;
using Client.Core.Animation;
using Client.Features.Ballers;
using Client.Ui.Spotlight;
using Client.Ui.Toolkit;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby.LineUp;

/// <summary>Who plays at a place, and who could.</summary>
public sealed class GBReplaceAthletesPopUp : BaseSceneBehaviour<IReplaceAthletePopupProvider>
{
    private const string ShowState = "Available_Skills_Show";

    private readonly List<GBLineUpBallerCard> _cards = [];
    [ViewPart] private readonly Label _title = null!;
    [ViewPart] private readonly GBLineUpBallerCard _left = null!;
    [ViewPart] private readonly GBLineUpBallerCard _right = null!;
    [ViewPart] private readonly RectTransform _availableAthletesContent = null!;
    [ViewPart] private readonly ExtendedScrollRect _scrollRect = null!;
    [ViewPart] private readonly ViewItem _listCard = null!;
    [ViewPart] private readonly Button _confirmButton = null!;
    [ViewPart("confirmButton")] private readonly Label _confirmText = null!;
    [ViewPart("confirmButton")] private readonly GBSpotlightableObject _confirmPlace = null!;
    [ViewPart] private readonly Button _closeButton = null!;
    [ViewPart] private readonly Button _showCurrentInfoButton = null!;
    [ViewPart] private readonly Button _showSelectedInfoButton = null!;
    private BallerLineUpCardViewData _place = null!;
    private LineUpSwapAthleteData _selected = null!;
    private Action<string>? _currentInfoClicked;
    private Action<string>? _selectedInfoClicked;
    private bool _showInfoButtons;
    private bool _wasHidden;
    private float _mostHeight;

    public bool IsOpen { get; private set; }

    /// <summary>Pressing on makes the team better or leaves it as it is: for all else, the player has to choose.</summary>
    private Button FirstChoice => !_showInfoButtons || (!_selected.IsSwap && _selected.CardViewData.Power > _place.Power)
        ? _confirmButton
        : _closeButton;

    private Animator Animator => SceneObject.GetComponentInChildren<Animator>()!;

    protected override void ManagedAwake()
    {
        _mostHeight = _availableAthletesContent.Size.Y;
        _closeButton.Clicked += _module.CloseReplaceAthletePopup;
        _confirmButton.Clicked += OnConfirmClicked;
        _showCurrentInfoButton.Clicked += () => _currentInfoClicked?.Invoke(_place.TemplateId!);
        _showSelectedInfoButton.Clicked += () => _selectedInfoClicked?.Invoke(_selected.CardViewData.TemplateId!);
        SubscribeToEvent<ShowReplacePopupEvent>(Show);
        SubscribeToEvent<ClosePopupEvent>(e =>
        {
            if (IsOpen && e.PopupTypeToClose == BallersCollectionActionType.ReplaceInLineup)
            {
                IsOpen = false;
                if (SceneObject.IsActiveInHierarchy)
                {
                    StartRoutine(Hide());
                }
                else
                {
                    // Behind another screen it need not be seen to go.
                    SceneObject.SetActive(false);
                }
            }
        });
    }

    /// <summary>Another screen has come while it was leaving: it would stand there for ever.</summary>
    protected override void OnDisable()
    {
        _wasHidden = IsOpen;
        if (!IsOpen)
        {
            SceneObject.SetActive(false);
        }
    }

    private void Show(ShowReplacePopupEvent e)
    {
        // It is offered anew after each visit to an athlete: the choice stays.
        var isSamePlace = IsOpen && (e.Left.RoleType, e.Left.RoleIndex) == (_place.RoleType, _place.RoleIndex);
        var chosen = isSamePlace
            ? e.Available.FirstOrDefault(candidate => candidate.CardViewData.AthleteId == _selected.CardViewData.AthleteId)
            : null;
        var scrolled = chosen is null ? 1f : _scrollRect.VerticalPosition;
        (_place, _showInfoButtons) = (e.Left, e.ShowInfoButtons);
        (_currentInfoClicked, _selectedInfoClicked) = (e.CurrentInfoClicked, e.SelectedInfoClicked);
        _title.Text = _place.SlotState == LineUpSlotState.Missing ? "Who plays here?" : $"Swap {_place.Name} for";
        _left.Populate(_place).Forget();
        _showCurrentInfoButton.SceneObject.SetActive(_showInfoButtons && _place.SlotState == LineUpSlotState.Assigned);

        // Lessons point there when a reserve can come on.
        _confirmPlace.Id = e.Right.IsSwap ? string.Empty : "bring_on";
        SceneObject.SetActive(true);
        FillList(e.Available);
        _scrollRect.VerticalPosition = scrolled;
        Select(chosen ?? e.Right);
        IsOpen = true;
        StartRoutine(ShowUp(isBack: isSamePlace && _wasHidden));
        _wasHidden = false;
    }

    private void OnConfirmClicked()
    {
        var (role, index) = (_selected.CardViewData.RoleType, _selected.CardViewData.RoleIndex);
        if (_selected.AssignSignature is { } assign)
        {
            _module.AssignAthleteToLineup(role, index, assign).Forget();
        }
        else if (_selected.SwapSignature is { } swap)
        {
            _module.SwapAthletesInLineup(role, _place.RoleIndex, index, swap).Forget();
        }
    }

    private IEnumerator<Wait> ShowUp(bool isBack)
    {
        Animator.TrySetTrigger("Show");
        yield return Wait.For(Animator.WaitForAnimationEnd(ShowState));

        // Whoever comes back from an athlete is where they were.
        if (IsOpen && !isBack)
        {
            World.Input.Focus.Set(FirstChoice);
        }
    }

    private void FillList(IReadOnlyList<LineUpSwapAthleteData> available)
    {
        foreach (var card in _cards)
        {
            card.SceneObject.Destroy();
        }

        _cards.Clear();

        // There is nothing to choose from one.
        var choices = available.Count > 1 ? available.Where(candidate => candidate.CardViewData.SlotState == LineUpSlotState.Assigned) : [];
        foreach (var candidate in choices)
        {
            var card = Add<GBLineUpBallerCard>(_listCard);
            card.Populate(candidate.CardViewData, () =>
            {
                if (candidate != _selected)
                {
                    Select(candidate);
                }
                else if (World.Input.Focus.IsShown)
                {
                    // With keys, the way there through a long list is long.
                    World.Input.Focus.Set(_confirmButton);
                }
            }).Forget();
            _cards.Add(card);
        }

        // As high as they need, up to what the view gives them.
        _availableAthletesContent.SceneObject.SetActive(available.Count > 1);
        World.Layout.Run();
        _availableAthletesContent.SetSize(Axis.Vertical, Math.Min(_scrollRect.Content!.Size.Y, _mostHeight));
    }

    private void Select(LineUpSwapAthleteData candidate)
    {
        _selected = candidate;
        _right.Populate(candidate.CardViewData).Forget();
        _showSelectedInfoButton.SceneObject.SetActive(
            _showInfoButtons && candidate.CardViewData.SlotState == LineUpSlotState.Assigned);
        _confirmText.Text = candidate.IsSwap ? "Change places" : "Bring on";

        foreach (var card in _cards)
        {
            card.IsSelected = card.AthleteId == candidate.CardViewData.AthleteId;
        }
    }

    private IEnumerator<Wait> Hide()
    {
        yield return Wait.For(Animator.PlayToEnd("Hide"));

        // Another place may have been chosen meanwhile.
        if (!IsOpen)
        {
            SceneObject.SetActive(false);
        }
    }
}
