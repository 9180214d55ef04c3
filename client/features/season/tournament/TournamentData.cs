using Client.Core.Flows;
using Client.Core.Records;
using Client.Features.Rewards;
using Newtonsoft.Json;

namespace Client.Features.Season.Tournament;

/// <summary>The cup as the server last described it, and what the client keeps beside that.</summary>
public sealed class TournamentData : BaseDataRecord
{
    public const string JsonName = "tournaments";
    public const string TournamentRootUiName = "TournamentUIRoot";
    public const string TournamentModesDataSOName = "TournamentModes";
    public const string EligibleTitleString = "get tournament points";
    public const string EligibleSubtitleString = "and win rewards";
    public const string NotEligibleTitleString = "get <color=#{0}>{1}</color> tournament points";
    public const string NotEligibleSubtitleString = "to join and win rewards";
    private const string PaytableType = "tournament_paytable";
    private const string LeaderboardType = "tournament_standings";
    private const string MilestonesType = "tournament_milestones";

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    private readonly List<TournamentWidgetData> _widgets = [];

    [JsonProperty("components")]
    private readonly TournamentComponents? _components = null;

    [JsonIgnore]
    public TopBarPayload? TopBarData { get; private set; }

    /// <summary>What brings points, and whether those of the player count already.</summary>
    [JsonIgnore]
    public Payload PaytableData { get; private set; } = new();

    /// <summary>The table. The server need not tell it to who is not in yet.</summary>
    [JsonIgnore]
    public Payload? LeaderboardData { get; private set; }

    /// <summary>The steps on the way up.</summary>
    [JsonIgnore]
    public Payload? MilestonesData { get; private set; }

    [JsonIgnore]
    public IReadOnlyList<TournamentModeData> TournamentModesData { get; set; } = [];

    [JsonIgnore]
    public NoTournamentModeData? NoTournamentModeData { get; set; }

    [JsonIgnore]
    public IReadOnlyDictionary<TournamentSequenceCloseFlows, SequenceFlow> TournamentCloseFlows { get; set; } =
        new Dictionary<TournamentSequenceCloseFlows, SequenceFlow>();

    /// <summary>The way out.</summary>
    [JsonIgnore]
    public SequenceFlow? ActiveCloseSceneFlow { get; set; }

    /// <summary>Whether there is a cup to show.</summary>
    [JsonIgnore]
    public bool IsOn => _widgets.Count > 0 && PaytableData is { Paytable: not null, Eligibility: not null };

    public override string GetJSONName() => JsonName;

    public TournamentModeData? GetModeData(TournamentModesEnum mode) => TournamentModesData.FirstOrDefault(known => known.ModeEnum == mode);

    /// <summary>Takes in an answer. Of what it does not tell, the last that was told still holds.</summary>
    public void Setup()
    {
        foreach (var payload in _widgets.Select(widget => widget.Payload))
        {
            switch (payload?.Type)
            {
                case PaytableType:
                    PaytableData = payload;
                    break;
                case LeaderboardType:
                    LeaderboardData = payload;
                    break;
                case MilestonesType:
                    MilestonesData = payload;
                    break;
            }
        }

        TopBarData = _components?.TopBar;
    }
}

public sealed record TournamentWidgetData(string? Id, string? Asset, string? Mode, Payload? Payload);

public sealed record TournamentComponents(TopBarPayload? TopBar, List<object>? Prompts);

public sealed record TopBarPayload(
    string? Type, Countdown? Countdown, string? TournamentType, string? TournamentMode, SettingsIcon? SettingsIcon);

/// <summary>Runs until the cup ends, which is told as ISO 8601 writes it.</summary>
public sealed record Countdown(string? Asset, string? Type, string? EndsAt);

public sealed record SettingsIcon(string? Asset, string? Type);

/// <summary>What a widget tells. Each kind has its own part of it.</summary>
/// <param name="Type">The kind.</param>
/// <param name="Leaderboard">From the first place on.</param>
/// <param name="Paytable">What brings points.</param>
/// <param name="Milestones">The steps on the way up.</param>
/// <param name="Eligibility">What it takes to get in.</param>
/// <param name="RewardsCount">How many places win something.</param>
public sealed record Payload(
    string? Type = null,
    List<LeaderboardEntry>? Leaderboard = null,
    Paytable? Paytable = null,
    Milestones? Milestones = null,
    Eligibility? Eligibility = null,
    int RewardsCount = 0)
{
    public List<LeaderboardEntry> Leaderboard { get; } = Leaderboard ?? [];
}

/// <param name="Nickname">Whose it is.</param>
/// <param name="Place">From 1.</param>
/// <param name="Points">Of this cup.</param>
/// <param name="Packs">What the place wins, if anything.</param>
/// <param name="IsPlayer">Whether it is the player's own.</param>
public sealed record LeaderboardEntry(string? Nickname, int Place, int Points, List<PackedReward>? Packs, bool? IsPlayer)
{
    public string Nickname { get; } = Nickname ?? string.Empty;

    public List<PackedReward> Packs { get; } = Packs ?? [];
}

/// <summary>How many points a match brings.</summary>
public sealed record Paytable(
    string Mode,
    int Participation,
    int Win,
    int Tie,
    int Goal,
    [property: JsonProperty("upto1goal")] int OneGoal,
    [property: JsonProperty("upto2goals")] int TwoGoals,
    [property: JsonProperty("upto3goals")] int ThreeGoals,
    [property: JsonProperty("upto4goals")] int FourGoals,
    [property: JsonProperty("upto4goalsAndMore")] int AboveFourGoals);

/// <param name="EligibilityPoints">What the player has towards getting in.</param>
/// <param name="Threshold">What it takes to get in.</param>
/// <param name="Points">What the player has won since.</param>
public sealed record Eligibility(int EligibilityPoints, [property: JsonProperty("eligibilityThreshold")] int Threshold, int Points);

/// <param name="Current">The place of the last step that was reached.</param>
/// <param name="Next">The place of the one after it.</param>
/// <param name="Points">The player's.</param>
/// <param name="All">The steps, the lowest first. The first may take no points: all players begin on it.</param>
public sealed record Milestones(int Current, int Next, int Points, List<Milestone>? All)
{
    public List<Milestone> All { get; } = All ?? [];
}

public sealed record Milestone(
    [property: JsonProperty("milestone")] int MilestoneNumber,
    string Label,
    [property: JsonProperty("points_threshold")] int Threshold);
