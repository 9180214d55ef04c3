using Engine.Board.Configs;
using Engine.Board.Events;
using Newtonsoft.Json;

namespace Engine.Board.Tutorial;

/// <summary>
/// One lesson: who joins, what they may do, what completes it and what starts it again. A key that is null says no more than a missing one.
/// </summary>
[JsonObject(ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class TutorialChapterData
{
    // The clock only has a start once it has been read. A tenth of a second is the smallest step that the match takes.
    private const float FirstStep = 0.1f;

    [JsonProperty("adjustments")]
    public Dictionary<string, TutorialChapterAthleteData> Adjustments { get; private set; } = [];

    /// <summary>Join the board when the chapter starts.</summary>
    [JsonProperty("athletes")]
    public List<AthleteData> Athletes { get; private set; } = [];

    /// <summary>Any one of them restarts the chapter.</summary>
    [JsonProperty("fails")]
    public List<TutorialFailData> Fails { get; private set; } = [];

    /// <summary>Shown to the player, never evaluated.</summary>
    [JsonProperty("guides")]
    public List<TutorialMissionData> Guides { get; private set; } = [];

    [JsonProperty("initial-camera")]
    public BoardCameraEvent? InitialCameraEvent { get; private set; }

    [JsonProperty("markers")]
    public List<TutorialMarkerData>? Markers { get; private set; }

    /// <summary>Any one of them completes the chapter; without any, the clock does.</summary>
    [JsonProperty("missions")]
    public List<TutorialMissionData> Missions { get; private set; } = [];

    /// <summary>Where the clock is put at the start; 0 leaves it alone.</summary>
    [JsonProperty("seconds-left")]
    public float SecondsLeft { get; private set; }

    [JsonProperty("ui")]
    public TutorialUIData UI { get; private set; } = new();

    /// <summary>The athlete that the player controls first.</summary>
    [JsonProperty("initial-selection")]
    public string? InitialSelection { get; private set; }

    public TutorialChapterAthleteData? GetAdjustment(string athleteId) => Adjustments.GetValueOrDefault(athleteId);

    public AreaData? GetMoveZone(string athleteId) => GetAdjustment(athleteId)?.MoveZone;

    /// <summary>The reading of the caller's clock at which this chapter's seconds are left.</summary>
    public bool SetTimeLeft(BoardData board, out float viewTime)
    {
        viewTime = -1;
        if (SecondsLeft <= 0)
        {
            return false;
        }

        board.UpdateTime(board.Time.StartedAt + FirstStep);
        viewTime = board.Time.StartedAt + (board.Time.Duration - SecondsLeft);
        return true;
    }
}

/// <summary>What one athlete may do in a chapter.</summary>
public sealed class TutorialChapterAthleteData
{
    [JsonProperty("id")]
    public string? Id { get; private set; }

    [JsonProperty("move-zone")]
    public AreaData? MoveZone { get; private set; }

    [JsonProperty("tree")]
    public string? TreeId { get; private set; }
}

/// <summary>What the client shows in a chapter.</summary>
[JsonObject(ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class TutorialUIData
{
    [JsonProperty("controls")]
    public List<TutorialControlsData> Controls { get; private set; } = [];

    [JsonProperty("hide-countdown")]
    public bool HideCountdown { get; private set; }

    [JsonProperty("hide-skills")]
    public bool HideSkills { get; private set; }

    [JsonProperty("complete-guide-early")]
    public bool CompleteGuideEarly { get; private set; }

    [JsonProperty("complete-guide-delay")]
    public float CompleteGuideDelay { get; private set; }

    [JsonProperty("display-score")]
    public bool DisplayScore { get; private set; }
}

/// <summary>What one button does in a chapter.</summary>
public sealed class TutorialControlsData(
    bool disabled,
    [JsonProperty("action")] AthleteActionType actionType,
    bool allowHighlight,
    [JsonProperty("tree")] string? actionTree)
{
    /// <summary>Takes the place of the tree that serves the button otherwise.</summary>
    [JsonProperty("tree")]
    public string? ActionTree { get; } = actionTree;

    [JsonProperty("action")]
    public AthleteActionType ActionType { get; } = actionType;

    [JsonProperty("allowHighlight")]
    public bool AllowHighlight { get; } = allowHighlight;

    [JsonProperty("disabled")]
    public bool Disabled { get; } = disabled;
}
