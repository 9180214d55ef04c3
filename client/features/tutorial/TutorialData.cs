using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Features.Tutorial;

/// <summary>The lesson that runs now.</summary>
public sealed class TutorialData : BaseDataRecord
{
    public const string TutorialSpecificLoadingScreenAsset = "TutorialSpecificLoadingScreenAsset";

    public const string StepViewerAsset = "tutorial_step_viewer";

    /// <summary>Whether the step viewer is shown, which helps to write lessons.</summary>
    [JsonProperty("hasStepViewer")]
    public bool HasStepViewer { get; private set; }

    /// <summary>None while no lesson runs.</summary>
    public TutorialSO? CurrentlyPlayedTutorial { get; set; }

    /// <summary>The group that comes next.</summary>
    public int CurrentEventsGroupIndex { get; set; }

    public bool IsEndingTutorial { get; set; }

    public bool CanOpenAthleteScreen { get; set; } = true;

    public bool CanShowLoading { get; set; } = true;

    public override string GetJSONName() => "tutorial";
}
