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
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart] private readonly SceneObject _settingsButton = null!;
    [ViewPart] private readonly Label _count = null!;
    [ViewPart] private readonly ScrollView _scrollView = null!;
    [ViewPart] private readonly ViewItem _prefab = null!;

    public void AddBaller(BallerUpgradePayload baller, CatalogAthleteData athlete) =>
        Add<GBUpgradeBaller>(_prefab).Populate(baller, athlete);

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
            _state.Show(SceneObject.GetComponentInChildren<GBUpgradeBaller>() is null ? "nothing" : e.Count > 0 ? "something" : "done");
        });
    }
}
