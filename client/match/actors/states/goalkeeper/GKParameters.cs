using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Newtonsoft.Json;

namespace Client.Match.Actors.States.Goalkeeper;

public sealed class GKGetReadyParameters : StateParameters
{
    /// <summary>Units a second.</summary>
    public float AthleteMovementSpeed { get; set; } = 2f;

    public float AthleteRotationSpeed { get; set; } = 10f;

    /// <summary>Seconds for which a keeper that is to hold his place does so.</summary>
    public float MinDuration { get; set; } = 0.5f;
}

public sealed class GKSaveParameters : StateParameters
{
    [JsonProperty("rotationSpeed")]
    public float AthleteRotationSpeed { get; set; } = 10f;

    /// <summary>Seconds that the keeper takes for a tile.</summary>
    public float GkTimePerCellMovement { get; set; } = 0.1f;

    /// <summary>How the ball flies off the keeper.</summary>
    public BallMovementData DeflectMovement { get; set; } = new();

    public float MinDeflectRange { get; set; } = 2f;

    public float MaxDeflectRange { get; set; } = 5f;

    /// <summary>What the keeper can show, one for each outcome.</summary>
    public List<GKActionConfig> PrioritizedActions { get; set; } = [];
}

/// <summary>One way to go for the ball. All times are seconds from the beginning of the clip, except the first.</summary>
public sealed class GKActionConfig
{
    [JsonProperty("actionOutcome")]
    public ExecuteActionOutcome Outcome { get; set; }

    /// <summary>How long the keeper hesitates before the clip begins.</summary>
    public float DecisionTime { get; set; }

    /// <summary>When keeper and ball meet.</summary>
    public float ImpactTime { get; set; }

    /// <summary>When the keeper leaves the ground.</summary>
    public float TimeBeforeActorJump { get; set; }

    public float AnimationLength { get; set; }

    /// <summary>The beginning of the clip's name, without its side and height.</summary>
    public string AnimationName { get; set; } = string.Empty;

    /// <summary>How many tiles the keeper reaches without a step.</summary>
    public int ProximityArea { get; set; }
}
