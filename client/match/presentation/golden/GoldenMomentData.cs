using Client.Core.Records;
using Client.Core.Tools;
using Newtonsoft.Json;

namespace Client.Match.Presentation.Golden;

public sealed class GoldenMomentData : BaseDataRecord
{
    public const string GoldenMomentAssetName = "GBGoldenMoment";

    /// <summary>Seconds between two moments.</summary>
    [JsonProperty("countdown")]
    public float CountdownDuration { get; private set; }

    [JsonProperty("slow_motion_value")]
    public float SlowMotionTimeSpeed { get; private set; }

    /// <summary>Seconds from the start of the moment.</summary>
    [JsonProperty("slow_motion_start_time")]
    public float SlowMotionStartTime { get; private set; }

    /// <summary>How long the slow motion lasts, in seconds.</summary>
    [JsonProperty("slow_motion_end_time")]
    public float SlowMotionEndTime { get; private set; }

    /// <summary>Seconds from the end of the shot until the match camera comes back.</summary>
    [JsonProperty("after_ball_stop_delay")]
    public float AfterBallStopDelay { get; private set; }

    /// <summary>Seconds of the way back when there was no goal.</summary>
    [JsonProperty("camera_revert_duration")]
    public float CameraRevertDuration { get; private set; }

    /// <summary>Only a longer shot is worth it.</summary>
    [JsonProperty("min_range")]
    public int MinRangeInTiles { get; private set; }

    public DateTimeOffset LastMomentTime { get; set; }

    public override string GetJSONName() => "golden_moment_data";
}

public enum GoldenMovementMode
{
    Intro = 1,

    /// <summary>Back to the match camera.</summary>
    Outro = 2,

    /// <summary>Off after a while, without a way back.</summary>
    Break = 3,
}

/// <param name="Mode">What the moment's camera is to do.</param>
/// <param name="Side">Who shoots.</param>
/// <param name="PositionData">Where the match camera stands.</param>
/// <param name="StartYRotation">From there to the ball, in degrees.</param>
/// <param name="EndYRotation">And to the goal.</param>
/// <param name="Delay">In seconds.</param>
public sealed record GoldenMovementEvent(
    GoldenMovementMode Mode, TeamSide Side, WorldPositionData PositionData, float StartYRotation, float EndYRotation, float Delay);

public sealed record DestroyGoldenEvent;
