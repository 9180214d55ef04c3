using Client.Core.Animation;
using Client.Features.Athletes;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Summary.Widgets;

/// <param name="Athletes">Those whom the player can make better now. The first one is shown.</param>
public sealed record UpgradesReadyPayloadData(List<UpgradeableAthlete> Athletes);

public sealed record UpgradeableAthlete(string TemplateId);

/// <summary>An athlete who could get better steps out of a card that takes another one's place.</summary>
public sealed class MatchSummaryUpgradesReadyWidget : SummaryCard<UpgradesReadyPayloadData>
{
    [ViewPart] private readonly Animator _content = null!;
    [ViewPart] private readonly States _background = null!;
    [ViewPart] private readonly Label _labelActive = null!;
    [ViewPart] private readonly Button _openUpgradesButton = null!;

    public string TemplateId { get; private set; } = string.Empty;

    public bool IsShown => _content.SceneObject.IsActive;

    /// <summary>In whose colours the athlete stands.</summary>
    public AthleteRarity Rarity
    {
        set => _background.Show(value);
    }

    public void SubscribeOpenUpgradesClick(Action openUpgrades) => _openUpgradesButton.Clicked += openUpgrades;

    public void HideWidget(bool withAnimation = false)
    {
        if (withAnimation)
        {
            StartRoutine(Hide());
        }
        else
        {
            _content.SceneObject.SetActive(false);
        }
    }

    protected override void Show(UpgradesReadyPayloadData payload)
    {
        TemplateId = payload.Athletes[0].TemplateId;
        _labelActive.Text = payload.Athletes.Count > 1 ? "More ready" : string.Empty;
        HideWidget();
    }

    protected override IEnumerator<Wait> Activate()
    {
        _content.SceneObject.SetActive(true);
        yield return Wait.For(_content.PlayToEnd("Show"));
    }

    private IEnumerator<Wait> Hide()
    {
        yield return Wait.For(_content.PlayToEnd("Hide"));
        HideWidget();
    }
}
