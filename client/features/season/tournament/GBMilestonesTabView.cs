using Client.Core;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season.Tournament;

/// <summary>The steps of the cup on a bar. All are equally wide, and each has its points at its end.</summary>
public sealed class GBMilestonesTabView : GBTournamentTabView
{
    [ViewPart] private readonly ViewItem _milestoneDividerTemplate = null!;
    [ViewPart] private readonly Slider _milestonesSlider = null!;
    [ViewPart] private readonly Label _sliderHandleText = null!;
    [ViewPart("milestoneName")] private readonly List<RectTransform> _milestoneNameTexts = [];
    [ViewPart] private readonly Image _bannerImage = null!;
    [ViewPart] private readonly Label _milestonesTimerText = null!;

    protected override Label TimerText => _milestonesTimerText;

    public void Setup(Milestones? milestones, Func<string> getTimeLeft, string? banner)
    {
        if (milestones is not { All.Count: > 0 })
        {
            return;
        }

        SetTimeSource(getTimeLeft);
        _bannerImage.Sprite = banner ?? _bannerImage.Sprite;
        _sliderHandleText.Text = $"{milestones.Points:N0}";
        var steps = milestones.All.Count;
        for (var i = 0; i < milestones.All.Count; i++)
        {
            var step = milestones.All[i];
            if (step.Threshold == 0)
            {
                // All players begin on it, so it is no step to show.
                steps--;
                continue;
            }

            var divider = Add<GBMilestoneDivider>(_milestoneDividerTemplate);
            divider.Initialize(step.Threshold, hideDivider: i == milestones.All.Count - 1);
            Place(divider.SceneObject.GetComponent<RectTransform>()!, (float)i / steps);
            if (i > 0 && i <= _milestoneNameTexts.Count)
            {
                var name = _milestoneNameTexts[i - 1];
                name.SceneObject.GetComponent<States>()!.Show(milestones.Points >= step.Threshold ? "reached" : "ahead");
                name.SceneObject.GetComponentInChildren<Label>(includeInactive: true)!.Text = step.Label;
                Place(name, (i - 0.5f) / steps);
            }
        }

        _milestonesSlider.Value = ShareOf(milestones, steps);
    }

    /// <summary>How much of the way is done.</summary>
    private static float ShareOf(Milestones way, int steps)
    {
        if (way.Points >= way.All[^1].Threshold)
        {
            return 1f;
        }

        var (start, end) = (way.All[way.Current].Threshold, way.All[way.Current + 1].Threshold);
        return (way.Current + ((float)(way.Points - start) / (end - start))) / steps;
    }

    private void Place(RectTransform part, float share) => part.AnchoredPosition = part.AnchoredPosition with
    {
        X = _milestonesSlider.SceneObject.GetComponent<RectTransform>()!.Size.X * MathF.Round(share, 2),
    };
}

/// <summary>Where a step of the cup is reached, on its bar.</summary>
public sealed class GBMilestoneDivider : BaseSceneBehaviour<ITournamentModuleInternal>
{
    [ViewPart] private readonly SceneObject _dividerImage = null!;
    [ViewPart] private readonly Label _pointsRequiredText = null!;

    public void Initialize(int pointsRequired, bool hideDivider)
    {
        _pointsRequiredText.Text = $"{pointsRequired:N0}TP";
        _dividerImage.SetActive(!hideDivider);
    }
}
