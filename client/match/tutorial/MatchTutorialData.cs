using Client.Core.Records;
using Engine.Actions.Tutorial;
using Newtonsoft.Json;

namespace Client.Match.Tutorial;

public sealed class MatchTutorialData : BaseDataRecord
{
    public const string ChapterFailedCutsceneName = "ChapterFailedCutscene";

    /// <summary>None before the first chapter and after the last.</summary>
    public TutorialNewChapterEvent? CurrentChapter { get; set; }

    /// <summary>How many chapters have begun.</summary>
    public int CurrentChapterIndex { get; set; }

    /// <summary>What athletes may do. Whatever is missing is allowed.</summary>
    public Dictionary<ActionState, bool> AllowedStates { get; } = [];

    public bool CompletingTutorial { get; set; }

    public bool IsLessonOn => CurrentChapter is not null && !CompletingTutorial;

    /// <summary>What analytics calls each step.</summary>
    [JsonProperty("analytics")]
    public Dictionary<int, string> AnalyticsIndexToStepName { get; private set; } = [];

    public override string GetJSONName() => "matchTutorial";
}
