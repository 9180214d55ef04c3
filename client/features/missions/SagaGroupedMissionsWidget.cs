using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>A whole chapter as one card.</summary>
public sealed class SagaGroupedMissionsWidget : Component
{
    [ViewPart] private readonly States _status = null!;
    [ViewPart] private readonly States _chapter = null!;
    [ViewPart] private readonly Label _missionsCountLabel = null!;
    [ViewPart] private readonly Label _missionsClaimedLabel = null!;

    public void Populate(MissionChapterStatus chapter)
    {
        _status.Show(chapter.Type == "saga_claimed_chapter" ? "claimed" : "locked");
        _chapter.Show(chapter.Saga.Chapter.Index switch { 1 => "normal", 2 => "pro", _ => "other" });
        _missionsCountLabel.Text = $"0/{chapter.MissionsCount}";
        _missionsClaimedLabel.Text = $"{chapter.MissionsCount}/{chapter.MissionsCount}";
    }
}
