using Client.Core.Records;

namespace Client.Features.Tutorial;

/// <summary>The lesson that runs now. The server can only switch lessons off.</summary>
public sealed class TutorialData : BaseDataRecord
{
    public const string TutorialSpecificLoadingScreenAsset = "TutorialSpecificLoadingScreenAsset";

    public const string StepViewerAsset = "tutorial_step_viewer";

    /// <summary>For whoever writes lessons.</summary>
    public bool HasStepViewer { get; set; }

    /// <summary>None while nobody is being taught.</summary>
    public TutorialSO? CurrentlyPlayedTutorial { get; set; }

    /// <summary>The group that comes next.</summary>
    public int CurrentEventsGroupIndex { get; set; }

    public bool IsEndingTutorial { get; set; }

    public bool CanOpenAthleteScreen { get; set; } = true;

    public bool CanShowLoading { get; set; } = true;

    public override string GetJSONName() => "tutorial";
}
