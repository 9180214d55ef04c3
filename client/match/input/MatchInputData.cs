using System.Numerics;
using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Match.Input;

/// <summary>How the controls of a match feel. All times are seconds.</summary>
public sealed class MatchInputData : BaseDataRecord
{
    public const string PrefabName = "GBMatchInput";

    /// <summary>How often the stick is asked.</summary>
    [JsonProperty("moveInputDelay")]
    public float MoveInputDelay { get; private set; } = 0.1f;

    /// <summary>How long a press of the sprint button goes on.</summary>
    [JsonProperty("sprintBurst")]
    public float SprintBurst { get; private set; } = 0.5f;

    [JsonProperty("switchCooldown")]
    public float SwitchCooldown { get; private set; } = 0.5f;

    /// <summary>The deflection of the stick that sprints; beyond 1 only the button does.</summary>
    [JsonProperty("sprintMinInput")]
    public float JoystickSprintMinInput { get; private set; }

    /// <summary>A pass or shot held this long is as far as it goes.</summary>
    [JsonProperty("intensityMaxDuration")]
    public float IntensityMaxDuration { get; private set; } = 1f;

    /// <summary>A tackle held longer runs after the ball instead.</summary>
    [JsonProperty("tackleIntensityMaxDuration")]
    public float TackleIntensityMaxDuration { get; private set; } = 1f;

    [JsonProperty("intensityDelayAfterFill")]
    public float IntensityDelayAfterFill { get; private set; }

    /// <summary>Where the stick pointed when the athlete was last told to run or to stand.</summary>
    [JsonIgnore]
    public Vector2 MoveInput { get; set; }

    public MatchInputState CurrentMatchInputState { get; set; }

    public float LastSwitchPressTime { get; set; }

    public bool ShouldDisplaySkills { get; set; } = true;

    public override string GetJSONName() => "matchJoystick";
}
