using Client.Core.Records;
using Client.Features.Lobby;
using Client.Features.Rewards;
using Client.Features.Summary.Widgets;
using Client.Server;
using Client.Ui.Widgets;
using Client.Ui.Widgets.Components;
using Newtonsoft.Json;

namespace Client.Features.Summary;

public enum MatchResultType
{
    Win = 0,
    Lose = 1,
    Tie = 2,
}

/// <summary>How the summary runs, and what is on the one that is open. Without it there is none, as after the first lesson.</summary>
public sealed class MatchSummaryData : BaseDataRecord
{
    [JsonIgnore]
    public MatchResultType LastMatchResult { get; set; }

    /// <summary>In seconds.</summary>
    [JsonProperty("delayUntilUIVisible")]
    public float DelayUntilUIVisible { get; private set; } = 1f;

    /// <summary>In milliseconds.</summary>
    [JsonProperty("timeBeforeSequences")]
    public int TimeBeforeSequences { get; private set; }

    /// <summary>In milliseconds.</summary>
    [JsonProperty("timeBetweenWidgets")]
    public int TimeBetweenWidgets { get; private set; } = 100;

    /// <summary>In seconds.</summary>
    [JsonProperty("resultAutoDuration")]
    public float ResultAutoDuration { get; private set; } = 1f;

    [JsonIgnore]
    public Action? OnWidgetAnimationsFinishedAction { get; set; }

    /// <summary>So many seconds after the screen has come, the next match can be played whatever else still goes on.</summary>
    [JsonProperty("playButtonLastResortDelay")]
    public float PlayButtonLastResortDelay { get; private set; } = 20f;

    /// <summary>Only kept: no view tells the player to tap for what comes next.</summary>
    [JsonIgnore]
    public bool ShouldShowTapToContinueButton { get; set; } = true;

    /// <summary>What a new rank has brought; none as long as the player has none.</summary>
    [JsonIgnore]
    public IReadOnlyList<PackedReward> RankUpRewards { get; set; } = [];

    [JsonIgnore]
    public bool IsLeagueUp { get; set; }

    [JsonIgnore]
    public MatchSummaryLeagueProgressionWidget? LeagueProgressionWidget { get; set; }

    [JsonIgnore]
    public MatchSummarySkillzPackWidget? SkillzPackWidget { get; set; }

    [JsonIgnore]
    public MatchSummarySkillShardsWidget? SkillShardsWidget { get; set; }

    /// <summary>Where cards of a skill gather, that stands for the way to the next pack.</summary>
    [JsonIgnore]
    public MatchSummaryWidget? SkillsCard => SkillShardsWidget is null ? SkillzPackWidget : SkillShardsWidget;

    [JsonIgnore]
    public MatchSummaryUpgradesReadyWidget? UpgradesReadyWidget { get; set; }

    /// <summary>Where the widgets about skills have their turns.</summary>
    [JsonIgnore]
    public IFlexPlaceholder? SkillzPlaceholder { get; set; }

    /// <summary>What can be played next; nothing when the lobby's offers still hold.</summary>
    [JsonIgnore]
    public List<LobbyAvailableBetsData> BetsWidget { get; set; } = [];

    public override string GetJSONName() => "matchFinish";

    /// <summary>They have gone with their screen, and with it what a new rank has brought.</summary>
    public void ForgetWidgets()
    {
        (LeagueProgressionWidget, SkillzPackWidget, SkillShardsWidget, UpgradesReadyWidget, SkillzPlaceholder) = (null, null, null, null, null);
        (IsLeagueUp, RankUpRewards) = (false, []);
    }
}

/// <summary>What the last match has moved: a widget for each thing.</summary>
public sealed class MatchEndSummaryData : BaseDataRecord
{
    public const string MatchEndSummaryScreenAssetName = "match_summary_screen";
    public const string JsonName = "matchSummary";

    /// <summary>How an athlete is presented in the first league: the way on is the next match.</summary>
    public const string ClaimAthleteRewardWithPlayMatchAssetName = "claim_rewards_athlete_match";

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ServerWidgetData> Widgets { get; private set; } = [];

    public override string GetJSONName() => JsonName;
}

/// <summary>What the summary's screen shows besides.</summary>
public sealed class MatchSummaryComponentsData : ComponentDataRecord
{
    public override string GetJSONName() => "matchSummaryComponents";
}
