using System.Diagnostics.CodeAnalysis;
using Engine.Actions.Execute;
using Engine.Board.Configs;
using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>
/// Everything that is true of a running match. It answers questions and keeps its parts consistent; what happens, others decide.
/// </summary>
/// <remarks>
/// Positions are tiles, rows counted downwards. Times are seconds left on the match clock, so they fall: what starts now and lasts
/// d seconds ends at "seconds left - d".
/// </remarks>
[JsonObject(MemberSerialization.OptIn)]
public sealed class BoardData
{
    [JsonProperty("athletes")]
    private readonly List<AthleteData> _athletesList;

    [JsonConstructor]
    public BoardData(
        string id,
        SizeData size,
        List<AthleteData> athletes,
        BallData ball,
        MatchState state,
        BoardRngData rng,
        BoardScoreData score,
        List<TossTicket>? tossTickets,
        float timeDuration)
    {
        Id = id;
        Size = size;
        _athletesList = athletes;
        Ball = ball;
        State = state;
        Rng = rng;
        Score = score;
        TossTickets = tossTickets ?? [];
        Time = new BoardCountdownData(timeDuration, startedAt: -1, timeDuration);
        Area = new AreaData(Vector2.Zero, size.ToVector2() - Vector2.One);
        Athletes = [];
        foreach (var athlete in athletes)
        {
            Athletes[athlete.Id] = athlete;
        }
    }

    /// <summary>The same board under a new clock that starts with the seconds left. Everything else is shared.</summary>
    public BoardData(BoardData otherBoard, float newStartAt)
    {
        Id = otherBoard.Id;
        MatchCount = otherBoard.MatchCount;
        FieldName = otherBoard.FieldName;
        Size = otherBoard.Size;
        _athletesList = otherBoard._athletesList;
        Athletes = otherBoard.Athletes;
        Ball = otherBoard.Ball;
        State = otherBoard.State;
        Rng = otherBoard.Rng;
        Score = otherBoard.Score;
        TossTickets = otherBoard.TossTickets;
        Area = otherBoard.Area;
        Time = new BoardCountdownData(otherBoard.Time.SecondsLeft, newStartAt, otherBoard.Time.SecondsLeft);
    }

    /// <summary>The whole board.</summary>
    public AreaData Area { get; }

    [JsonProperty("rng", Required = Required.Always)]
    public BoardRngData Rng { get; }

    [JsonProperty("ball", Required = Required.Always)]
    public BallData Ball { get; }

    [JsonProperty("id")]
    public string Id { get; }

    [JsonProperty("matchCount")]
    public int MatchCount { get; init; }

    [JsonProperty("size", Required = Required.Always)]
    public SizeData Size { get; }

    [JsonProperty("state")]
    public MatchState State { get; set; }

    [JsonProperty("time", NullValueHandling = NullValueHandling.Ignore)]
    public BoardCountdownData Time { get; set; }

    [JsonProperty("score", Required = Required.Always)]
    public BoardScoreData Score { get; set; }

    [JsonProperty("toss-tickets", NullValueHandling = NullValueHandling.Ignore)]
    public List<TossTicket> TossTickets { get; set; }

    /// <summary>The pitch that the client shows.</summary>
    [JsonProperty("field")]
    public string? FieldName { get; set; }

    /// <summary>
    /// The athletes by id, in the order in which the board gave them. Bots and tosses walk them in this order, and a new athlete takes
    /// the place of the one removed last: a dictionary that is only changed one entry at a time does exactly that.
    /// </summary>
    public Dictionary<string, AthleteData> Athletes { get; }

    /// <summary>Gives every athlete its stamina. A board without it cannot be played.</summary>
    public void Init(ConfigSuite config)
    {
        foreach (var athlete in _athletesList)
        {
            athlete.Init(config.Actions);
        }
    }

    public void UpdateTime(float viewTime) => Time.Countdown(viewTime);

    /// <summary>Brings the board to what the caller's pitch shows, and ends what is over by then.</summary>
    public BoardData UpdateEntities(BoardTimeViewData timeView)
    {
        var secondsLeft = Time.Countdown(timeView.Time);
        foreach (var view in timeView.Athletes)
        {
            GetAthlete(view.ID)?.UpdateView(view);
        }

        foreach (var athlete in Athletes.Values)
        {
            athlete.UpdateBuffs(secondsLeft).UpdateActionCooldowns(secondsLeft).UpdateStamina(secondsLeft);
        }

        Ball.Cords = timeView.Ball.Cords;
        return this;
    }

    public bool IsTimeComplete() => Time.IsComplete();

    public AthleteData? GetAthlete(string? athleteId) => Athletes.GetValueOrDefault(athleteId ?? string.Empty);

    /// <summary>For an athlete who must be on the board.</summary>
    public AthleteData GetAthlete(string athleteId, out AthleteData athlete) => athlete = Athletes[athleteId];

    public AthleteData? GetAthlete(IAthleteRoleInfo info)
    {
        foreach (var athlete in Athletes.Values)
        {
            if (athlete.Side == info.Side && athlete.Role == info.Role && athlete.RoleIndex == info.RoleIndex)
            {
                return athlete;
            }
        }

        return null;
    }

    public AthleteData? GetAthlete(AthleteTeamSide side, AthleteRole role, int roleIndex) =>
        GetAthlete(new RoleInfo(side, role, roleIndex));

    public List<AthleteData> GetAthletes(AthleteTeamSide side)
    {
        var athletes = new List<AthleteData>(Athletes.Count);
        foreach (var athlete in Athletes.Values)
        {
            if (athlete.Side == side)
            {
                athletes.Add(athlete);
            }
        }

        return athletes;
    }

    public List<AthleteData> GetAthleteTeam(AthleteTeamSide side) => GetAthletes(side);

    public List<AthleteData> GetAthleteTeam(string id) => GetAthlete(id) is { } athlete ? GetAthletes(athlete.Side) : [];

    public List<AthleteData> GetTeammates(string id)
    {
        var teammates = GetAthleteTeam(id);
        teammates.RemoveAll(a => a.Id == id);
        return teammates;
    }

    public List<AthleteData> GetOpponents(string id) => GetAthlete(id) is { } athlete ? GetAthletes(athlete.OtherSide) : [];

    public AthleteData? GetGoalie(AthleteTeamSide side)
    {
        foreach (var athlete in Athletes.Values)
        {
            if (athlete.Side == side && athlete.IsGoalie)
            {
                return athlete;
            }
        }

        return null;
    }

    public AthleteData? GetAthleteAt(Vector2 cords)
    {
        foreach (var athlete in Athletes.Values)
        {
            if (athlete.Cords == cords)
            {
                return athlete;
            }
        }

        return null;
    }

    public bool GetAthleteAt(Vector2 cords, [NotNullWhen(true)] out AthleteData? athlete) =>
        (athlete = GetAthleteAt(cords)) is not null;

    public AthleteData? GetAthleteAtCords(Vector2 cords, out AthleteData? athlete) => athlete = GetAthleteAt(cords);

    public AthleteData? GetBallHolder() => Ball.HolderId is { } holderId ? GetAthlete(holderId) : null;

    public bool IsInOffense(AthleteData athlete) => Ball.Possession == athlete.Side;

    public bool TryAddAthlete(string id, AthleteData athleteData)
    {
        if (!Athletes.TryAdd(id, athleteData))
        {
            return false;
        }

        _athletesList.Add(athleteData);
        return true;
    }

    public void RemoveAthlete(AthleteData athleteData)
    {
        Athletes.Remove(athleteData.Id);
        _athletesList.Remove(athleteData);
    }

    /// <summary>Gives the ball to an athlete. Who loses or wins it begins to build momentum anew.</summary>
    public void SetPossession(AthleteData athlete)
    {
        if (Ball.HolderId is not null && Ball.HolderId == athlete.Id)
        {
            return;
        }

        GetBallHolder()?.DumpStamina(AthleteStaminaType.Possession, Time.SecondsLeft);
        athlete.DumpStamina(AthleteStaminaType.Possession, Time.SecondsLeft);
        Ball.SetPossession(athlete);
    }

    /// <summary>A ball in flight comes to rest with nobody.</summary>
    public void SetLooseBall()
    {
        if (Ball.State == BallState.InTransition)
        {
            Ball.State = BallState.Loose;
        }
    }

    public BoardData ChangeState(MatchState newState)
    {
        if (newState is MatchState.KickOff or MatchState.Goal)
        {
            throw new ArgumentException($"Changing to state {newState} is not allowed through BoardData.ChangeState");
        }

        State = newState;
        return this;
    }

    public void Goal(AthleteTeamSide side)
    {
        State = MatchState.Goal;
        Score.AddScore(side);
    }

    /// <summary>Takes one use off the first ticket for this side and action that has any left.</summary>
    public bool HasTossTicket(AthleteTeamSide side, string actionId, [NotNullWhen(true)] out TossTicket? ticket)
    {
        ticket = TossTickets.Find(t => t.Side == side && t.ActionId == actionId && t.Count > 0);
        if (ticket is null)
        {
            return false;
        }

        ticket.Count--;
        return true;
    }

    public void AddAthleteBuff(string athleteId, ActionBuffTemplateData template) =>
        GetAthlete(athleteId)?.AddBuff(
            new AthleteBuffData(template.Type, template.Factor, Time.SecondsLeft, Time.SecondsLeft - template.Duration));

    public AthleteBuffState? GetAthleteBuff(string athleteId) =>
        GetAthlete(athleteId) is { } athlete ? BuffsEvaluator.GetBuffStateEvent(athlete, Time.SecondsLeft) : null;

    public void AddAthleteActionCooldown(string athleteId, string actionId, AthleteCooldown cooldown) =>
        GetAthlete(athleteId)?.AddActionCooldown(actionId, cooldown);

    /// <summary>The share of the cooldown that is still to wait: 1 at its start, 0 at its end and without one.</summary>
    public float GetActionCooldown(string athleteId, string actionId) =>
        GetAthlete(athleteId)?.ActionCooldowns.GetValueOrDefault(actionId)?.Progress(Time.SecondsLeft) ?? 0;

    /// <summary>Uses an athlete's stamina, for a sprint of some seconds. Buffs that this sets free are lost.</summary>
    public void ActivateStamina(string athleteId, AthleteStaminaType type, float seconds) =>
        GetAthlete(athleteId)?.ActivateStamina(type, seconds);
}
