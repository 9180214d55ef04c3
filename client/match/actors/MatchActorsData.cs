using Client.Core.Records;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Engine.Board;
using Newtonsoft.Json;

namespace Client.Match.Actors;

public sealed class MatchActorsData : BaseDataRecord
{
    public const string MatchRootAssetName = "MatchActorsRoot";
    public const string DirectionIndicatorAssetName = "Direction_Indicator";
    public const string BallAssetName = "ball_v2";
    public const string ActorDebugPanelName = "ActorMatchDebug";
    public const string BallDebugPanelName = "BallMatchDebug";
    public const string BallOutParamsName = "BallOutParams";

    /// <summary>Stopping is the athlete's own business: the engine is not asked.</summary>
    public const string StopActionId = "core:stop";

    public const string ActionIDForIntroduced = "core:run";
    public const AthleteActionType ActionTypeForIntroduced = AthleteActionType.Run;
    public const ActionState StateForIntroduced = ActionState.Move;

    /// <summary>Seconds between two athletes who show how they take the result.</summary>
    [JsonProperty("delay_between_on_match_end")]
    public float DelayBetweenActorsOnMatchEnd { get; private set; }

    /// <summary>The flight of a ball that comes back from out of play; each match takes the content's.</summary>
    [JsonProperty]
    public BallMovementData? BallOutPass { get; set; }

    /// <summary>Answers that wait to hear that the action they answer has been carried out, by that action.</summary>
    public Dictionary<Guid, ExecuteActionResult> ResponseActions { get; } = [];

    /// <summary>The last answer of the athlete to whom the ball is on its way.</summary>
    public ActionViewData? ReceiveAction { get; set; }

    public bool ActorsActivated { get; set; }

    /// <summary>The debug panel has stopped the athletes. The board still follows when they are moved.</summary>
    public bool StoppedByDebug { get; set; }

    /// <summary>Gives an athlete into the user's hands after a moment. A newer selection cancels it.</summary>
    public Task? SelectTask { get; set; }

    public CancellationTokenSource SelectTaskTokenSource { get; set; } = new();

    public override string GetJSONName() => "MatchActors";
}
