using System.Runtime.Serialization;
using Client.Core.Records;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Components;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Features.Tournament;

/// <summary>The cup as the server last described it: a widget each for what brings points, the table and the steps.</summary>
public sealed class TournamentData : BaseDataRecord
{
    public const string RootName = "TournamentUIRoot";
    public const string JsonName = "tournaments";

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    private readonly List<ServerWidgetData> _widgets = [];

    private readonly Dictionary<string, JObject> _payloads = [];

    public PaytablePayload? PaytableData => Find<PaytablePayload>("tournament_paytable");

    /// <summary>Empty when the server tells of no table, as it may to who is not in yet.</summary>
    public StandingsPayload LeaderboardData => Find<StandingsPayload>("tournament_standings") ?? new StandingsPayload([], RewardsCount: 0);

    public MilestonesPayload? MilestonesData => Find<MilestonesPayload>("tournament_milestones");

    /// <summary>Whether there is a cup to show.</summary>
    public bool IsOn => _widgets.Count > 0 && PaytableData is not null;

    public override string GetJSONName() => JsonName;

    private T? Find<T>(string type)
        where T : class => _payloads.GetValueOrDefault(type)?.Read<T>();

    /// <summary>Of what an answer does not tell, the last that was told still holds.</summary>
    [OnDeserialized]
    private void Setup(StreamingContext context)
    {
        foreach (var widget in _widgets)
        {
            _payloads[widget.Type ?? string.Empty] = widget.Payload;
        }
    }
}

public sealed class TournamentComponentsData : ComponentDataRecord
{
    public override string GetJSONName() => "tournamentComponents";
}

public sealed class TournamentComponentParser() : ComponentParser(
    new Dictionary<string, Type> { ["tournamentTopBar"] = typeof(TopBarPayload) }, "topBar");

public sealed class TopBarPayload : ComponentData
{
    public TournamentEnd? Countdown { get; init; }
}

public sealed record TournamentEnd(DateTime EndsAt);

public sealed record PaytablePayload(Paytable Paytable, Eligibility Eligibility);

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
    [property: JsonProperty("upto4goalsAndMore")] int AboveFourGoals)
{
    /// <summary>Everything that brings points, the most at the end.</summary>
    [JsonIgnore]
    public IEnumerable<(string What, int Points)> Rows => new (string What, int Points)[]
    {
        ("participation", Participation), ("win", Win), ("tie", Tie), ("goal", Goal), ("1 goal", OneGoal), ("2 goals", TwoGoals),
        ("3 goals", ThreeGoals), ("4 goals", FourGoals), ("4+ goals", AboveFourGoals),
    }.Where(row => row.Points != 0).OrderBy(row => row.Points);
}

/// <param name="EligibilityPoints">What the player has towards getting in.</param>
/// <param name="Threshold">What it takes to get in.</param>
/// <param name="Points">What the player has won since.</param>
public sealed record Eligibility(int EligibilityPoints, [property: JsonProperty("eligibilityThreshold")] int Threshold, int Points)
{
    [JsonIgnore]
    public bool IsEligible => EligibilityPoints >= Threshold || Points >= Threshold;
}

/// <param name="Leaderboard">From the first place on.</param>
/// <param name="RewardsCount">How many places win something.</param>
public sealed record StandingsPayload(List<LeaderboardEntry>? Leaderboard, int RewardsCount)
{
    public List<LeaderboardEntry> Leaderboard { get; } = Leaderboard ?? [];

    [JsonIgnore]
    public string Winners => Leaderboard.Count > 0 ? $"Top {RewardsCount} places win" : string.Empty;

    /// <summary>Who wins the same, from the first place on.</summary>
    [JsonIgnore]
    public IEnumerable<IReadOnlyList<LeaderboardEntry>> Prizes => Leaderboard.Take(RewardsCount)
        .GroupBy(entry => string.Concat(PackedReward.Sort(entry.Packs).Select(PrizeLook.Of)))
        .Select(places => places.ToList());

    /// <summary>What somebody lacks to win something; 0 for those who do.</summary>
    public int PointsToPrize(LeaderboardEntry entry) =>
        entry.Place <= RewardsCount ? 0 : Leaderboard[Math.Min(RewardsCount, Leaderboard.Count) - 1].Points - entry.Points;
}

/// <param name="Nickname">Whose it is.</param>
/// <param name="Place">From 1.</param>
/// <param name="Points">Of this cup.</param>
/// <param name="Packs">What the place wins, if anything.</param>
/// <param name="IsPlayer">Whether it is the player's own.</param>
public sealed record LeaderboardEntry(string Nickname, int Place, int Points, List<PackedReward>? Packs, bool? IsPlayer)
{
    public List<PackedReward> Packs { get; } = Packs ?? [];
}

public sealed record MilestonesPayload(Milestones Milestones);

/// <param name="Points">The player's.</param>
/// <param name="All">The steps, the lowest first. One that everybody stands on from the beginning takes no points.</param>
public sealed record Milestones(int Points, List<Milestone> All)
{
    [JsonIgnore]
    public IReadOnlyList<Milestone> Steps => [.. All.Where(step => step.Threshold > 0)];

    [JsonIgnore]
    public Milestone? Next => Steps.FirstOrDefault(step => step.Threshold > Points);

    /// <summary>How much of the way is done. All steps are equally long on it.</summary>
    [JsonIgnore]
    public float Share
    {
        get
        {
            if (Next is not { } next)
            {
                return 1f;
            }

            var done = Steps.ToList().IndexOf(next);
            var start = done == 0 ? 0 : Steps[done - 1].Threshold;
            return (done + ((Points - start) / (float)(next.Threshold - start))) / Steps.Count;
        }
    }
}

public sealed record Milestone(string Label, [property: JsonProperty("points_threshold")] int Threshold);
