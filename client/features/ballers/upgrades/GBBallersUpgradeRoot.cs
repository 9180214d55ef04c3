using Client.Core;
using Client.Features.Lobby;
using Client.Features.Lobby.Settings;
using Client.Ui.Screens;
using Client.Ui.Sound;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Upgrades;

/// <summary>A row for each athlete that can be made better.</summary>
public sealed class GBBallersUpgradeRoot : GBScreen<IBallersUpgradeModuleInternal>
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly SceneObject _settingsButton = null!;
    [ViewPart] private readonly GBBalance _gemBalance = null!;
    [ViewPart] private readonly GBBalance _xpBalance = null!;
    [ViewPart] private readonly ScrollView _scrollView = null!;
    [ViewPart] private readonly ViewItem _prefab = null!;
    private CanvasGroup _rootCanvasGroup = null!;

    private IReadOnlyList<GBUpgradeBaller> Rows => [.. SceneObject.GetComponentsInChildren<GBUpgradeBaller>()];

    /// <summary>What a lesson points at stays where it is.</summary>
    public void SetScrollEnabled(bool isEnabled) => _scrollView.IsEnabled = isEnabled;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _rootCanvasGroup = SceneObject.GetComponent<CanvasGroup>()!;
        _backButton.Clicked += () =>
        {
            // A second press while the next screen is on its way would lead there twice.
            _backButton.IsInteractable = false;
            _module.OnBackButtonClicked();
        };
        _settingsButton.SetActive(_module.AreSettingsVisible);
        SubscribeToEvent<SettingsButtonVisibilityEvent>(e => _settingsButton.SetActive(e.IsVisible));
        SubscribeToEvent<UpdateGemsBalanceEvent>(e => _gemBalance.Show(e.Amount));
        SubscribeToEvent<UpdateStarsBalanceEvent>(e => _xpBalance.Show(e.Amount));
        SubscribeToEvent<PopulateBallersUpgrade>(e => e.TaskCompletionSource.EndWith(() => Populate(e)).Forget());
        SubscribeToEvent<UpdateUpgradeBallerScreenEvent>(_ => StartRoutine(ShowWhetherAnythingIsLeft()));
        SubscribeToEvent<ShowBallerUpgradeAnimationEvent>(_ => InterfaceSound.Play("done"));
        SubscribeToEvent<ShowSkillUpgradeAnimationEvent>(_ => InterfaceSound.Play("done"));
        SubscribeToEvent<ShowSkillFuseAnimationEvent>(_ => InterfaceSound.Play("done"));
    }

    /// <summary>Hidden, it is still there to be filled, and its first button to be chosen.</summary>
    protected override void SetVisible(bool isVisible)
    {
        (_rootCanvasGroup.Alpha, _rootCanvasGroup.BlocksTouches) = (isVisible ? 1f : 0f, isVisible && !IsClosing);
        _backButton.IsInteractable |= isVisible;

        // What is only transparent would still be drawn, and make room with the prizes before anybody has seen it.
        SceneObject.GetComponent<Canvas>()!.IsEnabled = isVisible;
    }

    private async Task Populate(PopulateBallersUpgrade e)
    {
        _gemBalance.Show(e.GemsBalance);
        _xpBalance.Show(e.StarsBalance);
        foreach (var (index, baller) in e.BallersData.Index())
        {
            await Add<GBUpgradeBaller>(_prefab).Populate(baller, e.PreviewBank, index);
            if (!this.IsAlive())
            {
                return;
            }
        }

        FocusFirst();
    }

    /// <summary>Begins with the first thing that can be done, from where the player was.</summary>
    private void FocusFirst()
    {
        World.Layout.Run();
        if (Rows.Skip(Math.Min(_module.FirstRow, Rows.Count - 1)).SelectMany(row => row.SceneObject.GetComponentsInChildren<Button>())
            .FirstOrDefault(button => button is { CanFocus: true, FocusRule: not FocusRule.Aside }) is { } first)
        {
            World.Input.Focus.Set(first);
            _scrollView.BringIntoView(first.SceneObject.GetComponent<RectTransform>()!);
        }
    }

    private IEnumerator<Wait> ShowWhetherAnythingIsLeft()
    {
        // The rows of athletes with nothing left to do are still on their way out.
        yield return Wait.NextStep;
        yield return Wait.Until(() => !Rows.Any(row => row.IsLeaving));
        _state.Show(Rows.Count == 0 ? "nothing" : "something");
    }
}
