/*
 * Holds the name of the rig's asset and the targets that have reported themselves;
 * MatchCameraModule fills these stores and looks targets up in them by key.
 */
using Client.Core.Records;
using Client.Match.Presentation.Cutscenes;
using Newtonsoft.Json;

namespace Client.Match.Presentation.Cameras;

public sealed class MatchCameraData : BaseDataRecord
{
    [JsonProperty]
    public string CameraConstructAssetName { get; private set; } = "MatchCameraConstruct";

    /// <summary>
    /// Null until a ball has reported itself, and again once the match is completed.
    /// </summary>
    public ICameraTarget? BallTarget { get; set; }

    /// <summary>Where the camera sits during play.</summary>
    public ICameraTarget? MatchParent { get; set; }

    public Dictionary<TransitionCutsceneType, ICameraTarget> CutsceneTargets { get; } = [];

    public Dictionary<string, ICameraTarget> StaticTargets { get; } = [];

    public Dictionary<string, ICameraTarget> AthleteTargets { get; } = [];

    public override string GetJSONName() => "MatchCamera";
}
