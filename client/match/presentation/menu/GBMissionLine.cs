using Client.Features.Missions;
using Client.Features.Rewards;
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

    public void Show(RunningMission mission, IReadOnlyList<PackedReward>? packs = null)
    {
        _kind.Sprite = mission.IsQuest ? "quests" : "drills";
        _description.Text = mission.Description;
        _progress.Text = mission.Progress;
        _progressBar?.SceneObject.SetActive(mission.Done > 0);
        _progressBar?.Value = mission.Done / (float)Math.Max(mission.Target, 1);
        _prizes?.Show(packs);
    }
}
