using Client.Features.Missions;
using Client.Features.Rewards;
using Scene;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Presentation.Menu;

/// <summary>A mission and how far it has come.</summary>
public sealed class GBMissionLine : Component
{
    [ViewPart] private readonly Image _kind = null!;
    [ViewPart] private readonly Label _description = null!;
    [ViewPart] private readonly Label _progress = null!;
    [ViewPart] private readonly Slider? _progressBar;
    [ViewPart] private readonly PrizeLine? _prizes;

    /// <summary>Of what is to be done, beside what is done.</summary>
    [ViewSetting] private readonly Color _targetTextColor;

    public void Show(RunningMission mission, IReadOnlyList<PackedReward>? packs = null)
    {
        _kind.Sprite = mission.IsQuest ? "quests" : "drills";
        _description.Text = mission.Description;

        // In numbers, as long as they are small: of more, only the bar tells.
        _progress.Text = ProgressData.IsLarge(mission.Target)
            ? string.Empty
            : $"{mission.Done}<color={_targetTextColor}>/{mission.Target}</color>";
        _progressBar?.SceneObject.SetActive(mission.Done > 0);
        _progressBar?.Value = mission.Done / (float)Math.Max(mission.Target, 1);
        _prizes?.Show(packs);
    }
}
