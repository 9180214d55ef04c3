using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Engine.Board;

[JsonConverter(typeof(WireEnumConverter))]
public enum BallState
{
    [EnumMember(Value = "loose")]
    Loose = 0,

    [EnumMember(Value = "held")]
    Held = 1,

    [EnumMember(Value = "in-transition")]
    InTransition = 2,
}

/// <summary>The ball as one athlete sees it.</summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum BallPossessionState
{
    [EnumMember(Value = "loose")]
    Loose = 0,

    [EnumMember(Value = "mine")]
    Mine = 1,

    [EnumMember(Value = "ours")]
    Ours = 2,

    [EnumMember(Value = "theirs")]
    Theirs = 3,
}

[JsonObject(MemberSerialization.OptIn)]
public sealed class BallData
{
    private string? _holderId;
    private BallState _state;

    [JsonConstructor]
    public BallData(Vector2 cords, AthleteTeamSide? possession, string? holderId)
    {
        _holderId = holderId;
        _state = holderId is null ? BallState.Loose : BallState.Held;
        Cords = cords;
        Possession = possession;
        LastPossession = LastTouch = possession ?? AthleteTeamSide.Home;
    }

    [JsonProperty("holderId")]
    public string? HolderId
    {
        get => _holderId;
        set
        {
            _holderId = value;
            _state = value is null ? BallState.Loose : BallState.Held;
        }
    }

    /// <summary>Only a holder makes the ball held: that state cannot be set.</summary>
    [JsonProperty("state")]
    public BallState State
    {
        get => _state;
        set
        {
            if (value == BallState.Held)
            {
                return;
            }

            _state = value;
            if (value == BallState.Loose)
            {
                _holderId = null;
                Possession = null;
            }
        }
    }

    [JsonProperty("cords")]
    public Vector2 Cords { get; set; }

    [JsonProperty("possession")]
    public AthleteTeamSide? Possession { get; set; }

    /// <summary>The possession before the latest change of holder, which is not the side that had the ball last.</summary>
    [JsonProperty]
    public AthleteTeamSide LastPossession { get; set; }

    /// <summary>The side that touched the ball last, which need not have held it. A restart goes to the other one.</summary>
    public AthleteTeamSide LastTouch { get; private set; }

    /// <summary>In flight nobody holds the ball, yet it still belongs to the side that played it.</summary>
    public void InTransition()
    {
        _holderId = null;
        _state = BallState.InTransition;
    }

    public void SetPossession(AthleteData athlete)
    {
        HolderId = athlete.Id;
        LastPossession = Possession ?? AthleteTeamSide.Home;
        Possession = athlete.Side;
        LastTouch = athlete.Side;
        Cords = athlete.Cords;
    }

    /// <summary>An athlete of that side has deflected it. Now it is loose.</summary>
    public void Deflect(AthleteTeamSide side)
    {
        State = BallState.Loose;
        LastTouch = side;
    }
}

/// <summary>The ball as the pitch shows it.</summary>
public sealed class BallViewData
{
    [JsonConstructor]
    public BallViewData(Vector2 cords) => Cords = cords;

    public BallViewData(Vector2 cords, string? holderID)
        : this(cords) => HolderId = holderID;

    public string? HolderId { get; init; }

    public Vector2 Cords { get; init; }

    public static BallViewData Clone(BallViewData viewData) => new(viewData.Cords);

    public BallViewData Mirror(Vector2 size) => new(size - Cords - Vector2.One);
}
