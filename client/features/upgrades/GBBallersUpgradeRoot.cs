using Client.Features.Athletes;
using Client.Ui.Screens;
using Client.Ui.Spotlight;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Upgrades;

/// <summary>A row for each athlete that can be made better.</summary>
public sealed class GBBallersUpgradeRoot : GBScreen<IBallersUpgradeModuleInternal>
{
    private const float SecondsToSee = 1f;

    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly SceneObject _settingsButton = null!;
    [ViewPart] private readonly Label _count = null!;
    [ViewPart] private readonly ScrollView _scrollView = null!;
    [ViewPart] private readonly ViewItem _prefab = null!;
    private Routine? _tidying;

    private IReadOnlyList<GBUpgradeBaller> Rows => [.. SceneObject.GetComponentsInChildren<GBUpgradeBaller>()];

    public void AddBaller(BallerUpgradePayload baller, CatalogAthleteData athlete) =>
        Add<GBUpgradeBaller>(_prefab).Populate(baller, athlete);

    /// <summary>What a lesson points at stays where it is.</summary>
    public void SetScrollEnabled(bool isEnabled) => _scrollView.IsEnabled = isEnabled;

    /// <summary>Begins with the first thing that can be done.</summary>
    public void Focus()
    {
        World.Layout.Run();
        if (_scrollView.SceneObject.GetComponentsInChildren<Button>().FirstOrDefault(button => button.CanFocus) is { } first)
        {
            World.Input.Focus.Set(first);
            first.SceneObject.GetComponent<GBSpotlightableObject>()?.Id = "upgrade";
        }
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _backButton.Clicked += _module.OnBackButtonClicked;
        _settingsButton.SetActive(_module.AreSettingsVisible);
        SubscribeToEvent<UpdateUpgradeBallerScreenEvent>(e =>
        {
            _count.Text = $"{e.Count} ready";
            _state.Show(Rows.Count == 0 ? "nothing" : e.Count > 0 ? "something" : "done");

            // Not all routines: the one that takes a screen away is among them.
            _tidying?.Stop();
            _tidying = StartRoutine(Tidy(hasImproved: e.ImprovedBaller is not null));
        });
    }

    /// <summary>Whoever has nothing left to do makes room for the others, but not before it was seen what has become better.</summary>
    private IEnumerator<Wait> Tidy(bool hasImproved)
    {
        yield return hasImproved ? Wait.Seconds(SecondsToSee) : Wait.NextStep;
        var done = Rows.Where(row => !row.IsReady).ToList();
        done.ForEach(row => row.Leave());
        yield return Wait.Until(() => !done.Exists(row => row.IsAlive()));
        if (Rows.Count == 0)
        {
            _state.Show("nothing");
        }
    }
}
