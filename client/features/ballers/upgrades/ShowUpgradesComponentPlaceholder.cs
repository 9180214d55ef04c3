using Client.Ui.Components;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Upgrades;

/// <summary>The way from the collection to all upgrades, when there are any.</summary>
public sealed class ShowUpgradesComponentPlaceholder
    : ComponentPlaceholder<IBallersCollectionModuleInternal, ShowAthleteUpgradesComponentData>
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Button _hasUpgradesContent = null!;
    [ViewPart("hasUpgradesContent")] private readonly Label _upgradesText = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _hasUpgradesContent.Clicked += _module.OpenUpgradesScene;
    }

    protected override void Populate(ShowAthleteUpgradesComponentData data)
    {
        _state.Show(data.IsAvailable ? "ready" : "none");
        _upgradesText.Text = data.Count == 1 ? "1 upgrade ready" : $"{data.Count} upgrades ready";
    }
}
