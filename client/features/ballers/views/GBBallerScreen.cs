using Client.Core;
using Client.Core.Animation;
using Client.Core.Flows;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Lobby.LineUp;
using Client.Features.Skills;
using Client.Ui.Screens;
using Client.Ui.Sound;
using Client.Ui.Widgets;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Views;

public enum ScreenType
{
    Skills = 0,
    Stats = 1,
}

/// <summary>
/// A single athlete. There is a view of it for each <see cref="BallerScreenType"/>: an athlete of the team can be made better, the others have
/// to be won first.
/// </summary>
public sealed class GBBallerScreen : GBScreen<IBallersCollectionModuleInternal>
{
    [ViewPart] private readonly RarityPaint _paint = null!;
    [ViewPart] private readonly Animator? _animator;
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly Button _arrowLeft = null!;
    [ViewPart] private readonly Button _arrowRight = null!;
    [ViewPart] private readonly Label _nameLabel = null!;
    [ViewPart] private readonly Label _coloredRarityLabel = null!;
    [ViewPart] private readonly Image _roleIcon = null!;
    [ViewPart] private readonly Label _roleLabel = null!;
    [ViewPart] private readonly SceneObject _levelContainer = null!;
    [ViewPart] private readonly Label _levelLabel = null!;
    [ViewPart] private readonly Label? _levelStamp;
    [ViewPart] private readonly CanvasGroup _infoCanvasGroup = null!;
    [ViewPart("taglineButton")] private readonly Button _infoButton = null!;
    [ViewPart] private readonly States? _screens;
    [ViewPart] private readonly Button? _changeScreenButton;
    [ViewPart] private readonly GBStatsScreen? _statsScreen;
    [ViewPart] private readonly GBSkillsScreen _skillsScreen = null!;
    [ViewPart] private readonly GBBallerUpgrade? _ballerUpgradeContent;
    [ViewPart] private readonly GBBallerAssignment? _assignContent;
    [ViewPart] private readonly GBBallerUnlockWay? _unlockWay;
    [ViewPart] private readonly GBGemPurchase? _gemPurchaseContainer;
    [ViewPart] private readonly GBBallerSkins _skins = null!;
    [ViewPart] private readonly GBConfirmGemPurchasePopup? _gemConfirmPopup;
    [ViewPart] private readonly GBNotEnoughGemsPopup _notEnoughGemsPopup = null!;

    [ViewSetting] private readonly float _delayAtUpdateStart = 0f;

    /// <summary>So long it is seen what has got better, before something else draws the player's eyes.</summary>
    [ViewSetting] private readonly float _delayBetweenCardAnimationAndCardEffect = 0.5f;
    private BallerScreenData? _cachedData;
    private SequenceFlow? _backButtonFlow;
    private ScreenType _currentScreenType;
    private bool _isShowingInfo;

    /// <summary>Where gems are for sale when the player has too few.</summary>
    public IFlexPlaceholder GemsOfferPlaceholder => _notEnoughGemsPopup.OfferFlexPlaceholder;

    private AthleteMetaData AthleteMetaData => _cachedData!.Athlete.AthleteMetaData!;

    private CatalogAthleteData CatalogData => AthleteMetaData.CatalogData!;

    public async Task PopulateScreen(
        BallerScreenData data,
        BallersCollectionRarityColorsSO rarityColors,
        string athleteTagline,
        string athleteName,
        bool showAssignButton,
        bool isAssigned,
        bool showShimmer,
        IReadOnlyList<SkinSlotViewData> skins)
    {
        var isNew = _cachedData is null;
        var isOwned = data.Type == BallerScreenType.Owned;
        _cachedData = data;
        var athlete = CatalogData;
        _paint.Show(athlete.Rarity);
        _coloredRarityLabel.Text = rarityColors.GetRarityColors(athlete.Rarity).ColoredName;
        (_roleIcon.Sprite, _roleLabel.Text) = (athlete.Role.ToIcon(), $"{athlete.Role}");
        _nameLabel.Text = athleteName;
        _levelLabel.Text = $"{data.Athlete.Level}";
        _statsScreen?.SetStats(data.Attributes, data.Athlete.Level, athlete.LevelData.Max);
        _ballerUpgradeContent?.PopulateUpgradeBallerButton(data);
        _assignContent?.Populate(showAssignButton, isAssigned, showShimmer && IsTheMostRecent());
        _unlockWay?.Populate(data);
        _gemPurchaseContainer?.Populate(data, _backButtonFlow, _gemConfirmPopup!);
        _skins.Populate(athleteTagline, isOwned, skins);
        if (!isNew)
        {
            _skillsScreen.UpdateSkills(AthleteMetaData, isOwned ? data.Skills ?? [] : []);
            return;
        }

        // Those of the team speak when they are asked.
        _infoCanvasGroup.Alpha = isOwned ? 0f : 1f;
        _infoButton.SceneObject.SetActive(isOwned);
        if (!isOwned)
        {
            await _skillsScreen.SetSkills(athlete.Skills);
            return;
        }

        await _skillsScreen.SetSkills(AthleteMetaData, data.Skills ?? []);
        if ((data.Skills ?? []).TrueForAll(skill => _module.IsMaxLevel(skill.Skills.Id, skill.Skills.Level)))
        {
            SetScreen(ScreenType.Stats);
        }
    }

    public void SetBackButtonFlow(SequenceFlow? backButtonFlow) => _backButtonFlow = backButtonFlow;

    public void InitializeNavigationArrow(DirectionType direction, bool isActive) => ArrowTo(direction)?.SceneObject.SetActive(isActive);

    /// <summary>Who browses goes on browsing, and does not buy anything by accident.</summary>
    public void GoOnWithArrow(DirectionType direction)
    {
        if (ArrowTo(direction) is { SceneObject.IsActive: true } arrow)
        {
            World.Input.GoOnWith(arrow);
        }
        else if (World.Input.Focus.IsShown)
        {
            // At the end of the row there is only the way back. It is as much of a decision as a price: who hammers on stays here.
            var back = direction == DirectionType.Right ? _arrowLeft : _arrowRight;
            back.IsDecision = true;
            World.Input.Focus.Set(back);
        }
    }

    /// <summary>The new level comes into sight.</summary>
    [Operation]
    public void ExecuteLevelChangeAction()
    {
        // The gallery shows this view without an athlete.
        if (_cachedData is { Athlete.Level: var level })
        {
            _levelLabel.Text = $"{level}";
            _levelStamp?.Text = $"Level {level}!";

            // The highest one is told below, in place of the next.
            _levelContainer.SetActive(level != CatalogData.LevelData.Max);
        }
    }

    protected override void ManagedAwake()
    {
        // At once: the next one would be seen through it.
        SubscribeToEvent<CloseBallerScreenEvent>(_ => SceneObject.Destroy());
        SubscribeToEvent<SetBallerScreenVisibilityEvent>(e => SetVisible(e.IsVisible));
        _backButton.Clicked += () => _backButtonFlow?.Execute();
        _arrowLeft.Clicked += _module.ShowPreviousBaller;
        _arrowRight.Clicked += _module.ShowNextBaller;
        _infoButton.Clicked += ShowAthleteInfo;
        _changeScreenButton?.Clicked += ChangeScreen;
        SubscribeToEvent<UpdateBallerScreenEvent>(e => e.AnimationSource.EndWith(() => UpdateScreen(e)).Forget());
        SubscribeToEvent<AthleteAssignedEvent>(e =>
        {
            _assignContent?.ShowAssigned();
            _animator.TrySetTrigger("Assigned");
            InterfaceSound.Play("slam");
            e.Source.TrySetResult();
        });
        SubscribeToEvent<SkinEquippedEvent>(e => _nameLabel.Text = e.Name);
    }

    /// <summary>Whether no other athlete for the same role has joined since.</summary>
    private bool IsTheMostRecent() => _module.IsMostRecentBallerForRole(CatalogData.TemplateId, CatalogData.Role);

    private Button? ArrowTo(DirectionType direction) => direction switch
    {
        DirectionType.Left => _arrowLeft,
        DirectionType.Right => _arrowRight,
        _ => null,
    };

    private void ChangeScreen() => SetScreen(_currentScreenType == ScreenType.Skills ? ScreenType.Stats : ScreenType.Skills);

    private void SetScreen(ScreenType type)
    {
        _currentScreenType = type;
        _screens?.Show(type);
    }

    /// <summary>From then on the athlete's words stay.</summary>
    private void ShowAthleteInfo()
    {
        if (!_isShowingInfo)
        {
            _isShowingInfo = true;
            _infoButton.SceneObject.SetActive(false);
            World.Tweens.Value(0f, 1f, AthleteSceneDataRecord.AthleteInfoFadeTime, alpha => _infoCanvasGroup.Alpha = alpha).For(this);
        }
    }

    private Task UpdateScreen(UpdateBallerScreenEvent e)
    {
        StopAllRoutines();
        ExecuteLevelChangeAction();
        var data = _cachedData = e.UpdatedData;
        _ballerUpgradeContent?.PopulateUpgradeBallerButton(data);
        _skillsScreen.UpdateSkills(AthleteMetaData, data.Skills ?? []);
        _statsScreen?.SetStats(data.Attributes, data.Athlete.Level, CatalogData.LevelData.Max);
        return this.Play(e.ActionType == BallersCollectionActionType.UpgradeAthlete ? ShowNewLevel() : ShowBetterSkill(e));
    }

    /// <summary>First comes the athlete, and then what the new level is good for.</summary>
    private IEnumerator<Wait> ShowNewLevel()
    {
        PlayLevelChangeAnimation();
        yield return Wait.Seconds(_delayBetweenCardAnimationAndCardEffect);
        SetScreen(ScreenType.Stats);
    }

    private IEnumerator<Wait> ShowBetterSkill(UpdateBallerScreenEvent e)
    {
        yield return Wait.Seconds(_delayAtUpdateStart);
        _skillsScreen.PlayAnimation(e);
        yield return Wait.Seconds(_delayBetweenCardAnimationAndCardEffect);
    }

    private void PlayLevelChangeAnimation()
    {
        if (!_animator.TrySetTrigger("LevelUp"))
        {
            ExecuteLevelChangeAction();
        }

        _module.PlayLevelChangeAnimation(CatalogData.TemplateId);
        InterfaceSound.Play("done");
    }
}
