using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Ui.Toolkit;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season.Tournament;

/// <summary>The steps of the cup: stairs on a bar, all equally wide, each with its points at its end.</summary>
public sealed class GBMilestonesTabView : BaseSceneBehaviour<ITournamentModuleInternal>
{
    private const float Gap = 8f;

    [ViewPart] private readonly ViewItem _milestoneDividerTemplate = null!;
    [ViewPart] private readonly Slider _milestonesSlider = null!;
    [ViewPart("milestonesSlider")] private readonly AnimatedSlider _way = null!;
    [ViewPart] private readonly Label _sliderHandleText = null!;
    [ViewPart] private readonly ViewItem _milestoneNameText = null!;
    [ViewPart] private readonly Label _milestonesTitle = null!;
    [ViewPart] private readonly Image _bannerImage = null!;

    public void Setup(Milestones? milestones, string? banner)
    {
        // A step that everybody stands on from the beginning is none.
        var steps = milestones?.All.FindAll(step => step.Threshold > 0) ?? [];
        if (steps.Count == 0)
        {
            return;
        }

        var points = milestones!.Points;
        var next = steps.Find(step => step.Threshold > points);
        _bannerImage.Sprite = banner ?? _bannerImage.Sprite;
        _milestonesTitle.Text = next is null ? $"You are {steps[^1].Label}" : $"{next.Threshold - points:N0} points to {next.Label}";
        _sliderHandleText.Text = $"{points}";
        _way.SetTargetValue(ShareOf(milestones, steps));
        var width = _milestonesSlider.SceneObject.GetComponent<RectTransform>()!.Size.X / steps.Count;
        for (var i = 0; i < steps.Count; i++)
        {
            var step = steps[i];
            var divider = Add<GBMilestoneDivider>(_milestoneDividerTemplate);
            Place(divider.SceneObject, (i + 1) * width);
            divider.Initialize(step.Threshold, hideDivider: i == steps.Count - 1);
            var name = _milestoneNameText.Create();
            Place(name, (i + 0.5f) * width);
            var stair = name.GetComponent<RectTransform>()!;
            stair.SizeDelta = new Vector2(width - Gap, stair.SizeDelta.Y * (i + 1) / steps.Count);
            name.GetComponentInChildren<Label>(includeInactive: true)!.Text = step.Label;
            name.GetComponent<States>()!.Show(step.Threshold <= points ? "reached" : step == next ? "next" : "later");
        }
    }

    protected override void OnEnable()
    {
        _milestonesSlider.Value = 0f;
        _way.AnimateToTargetValue();
    }

    /// <summary>How much of the way is done. All steps are equally long on it.</summary>
    private static float ShareOf(Milestones way, List<Milestone> steps)
    {
        var next = steps.FindIndex(step => step.Threshold > way.Points);
        if (next < 0)
        {
            return 1f;
        }

        // A step that does not fit the points would lead beside the bar.
        var current = way.All.ElementAtOrDefault(way.Current + 1) == steps[next] ? way.Current : next;
        var start = next == 0 ? 0 : steps[next - 1].Threshold;
        return (current + (way.Points - start).ShareOf(steps[next].Threshold - start)) / steps.Count;
    }

    private static void Place(SceneObject part, float x)
    {
        var rect = part.GetComponent<RectTransform>()!;
        rect.AnchoredPosition = new Vector2(x, rect.AnchoredPosition.Y);
    }
}

/// <summary>Where a step of the cup is reached, on its bar.</summary>
public sealed class GBMilestoneDivider : BaseSceneBehaviour<ITournamentModuleInternal>
{
    [ViewPart] private readonly SceneObject _dividerImage = null!;
    [ViewPart] private readonly Label _pointsRequiredText = null!;

    public void Initialize(int pointsRequired, bool hideDivider)
    {
        _pointsRequiredText.Text = $"{pointsRequired}TP";
        _dividerImage.SetActive(!hideDivider);
    }
}
