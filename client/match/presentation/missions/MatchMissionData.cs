using Client.Core.Records;
using Client.Core.Tools;
using Client.Features.Missions;
using Client.Match.Field.Zones;

namespace Client.Match.Presentation.Missions;

public enum MatchMissionType
{
    None = 0,
    Move = 1,
    Tackle = 2,
    Kick = 3,
    PassGrounded = 4,
    PassLofted = 7,
    ScoreGoal = 8,
    CompletePractice = 9,
    PlayMatch = 10,
}

/// <param name="Type">What is to be done.</param>
/// <param name="Zones">Where; empty for anywhere.</param>
public sealed record MatchMissionData(MatchMissionType Type, IReadOnlyList<MissionZoneData> Zones)
{
    public string Id { get; } = Guid.NewGuid().ToString();

    public int Target { get; init; } = 1;

    public int Progress { get; init; }

    public MissionState State => Progress >= Target ? MissionState.Completed : MissionState.InProgress;

    public MatchMissionData Update(int step) => this with { Progress = Progress + step };
}

/// <param name="From">One corner.</param>
/// <param name="To">The opposite one.</param>
/// <param name="Type">What the area is for.</param>
/// <param name="Id">Its name.</param>
public sealed record MissionZoneData(Vector2Int From, Vector2Int To, FieldZoneType Type, string Id);

public sealed class MatchMissionRecord : BaseDataRecord
{
    public const string RootName = "GBMatchMissionModule";

    public Dictionary<MatchMissionType, MatchMissionData> CurrentMissions { get; } = [];

    /// <summary>Calls off a clearing that still waits.</summary>
    public CancellationTokenSource? DelayedCompleteAllSource { get; set; }

    public override string GetJSONName() => "matchMission";
}
