/*
 * Holds the state of one athlete during a match: identity, position, skills, buffs, cooldowns and
 * stamina. Init must run first, since it builds the live stamina objects from the catalogue and
 * the starting levels. After that the caller passes the remaining match time to the Update
 * methods, which drop what has run out, let stamina recover and return the same object for
 * chaining. The clock counts down, so a later moment is a smaller number.
 */
using Engine.Actions.Execute;
using Engine.Board.Configs;
using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>One athlete on the board: who it is, where it stands, and what it carries through the match.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class AthleteData : IAthleteInfo, IAthleteRoleInfo
{
    /// <summary>
    /// The live stamina objects, filled by Init and left out of the JSON. Copies at another level
    /// hold this same dictionary, so a sprint by one tires the other.
    /// </summary>
    private readonly Dictionary<AthleteStaminaType, IAthleteStamina> _stamina;
    /// <summary>
    /// Clock reading of the last UpdateStamina. It starts at 0, below a running clock, so the first
    /// call finds no time passed and merely sets the mark.
    /// </summary>
    private float _staminaUpdatedAt;

    [JsonConstructor]
    public AthleteData(
        string id,
        string templateId,
        AthleteTeamSide side,
        AthleteRole role,
        int roleIndex,
        int level,
        AthleteTrainablesData trainables,
        Vector2 cords,
        int lookAt,
        List<AthleteSkillData>? skills,
        List<AthleteBuffData>? buffs,
        [JsonProperty("action-cooldowns")] Dictionary<string, AthleteCooldown>? cooldowns,
        [JsonProperty("stamina")] Dictionary<AthleteStaminaType, float>? staminaStatus,
        Dictionary<AthleteStaminaType, IAthleteStamina>? staminaData)
    {
        Id = id;
        TemplateId = templateId;
        Side = side;
        Role = role;
        RoleIndex = roleIndex;
        Level = level;
        Trainables = trainables;
        Cords = cords;
        LookAt = lookAt;
        // Lists and dictionaries are kept as given, not copied, so the caller's later changes
        // reach the athlete; null becomes an empty one.
        Skills = skills ?? [];
        Buffs = buffs ?? [];
        ActionCooldowns = cooldowns ?? [];
        StaminaStatus = staminaStatus ?? [];
        _stamina = staminaData ?? [];
    }

    public AthleteData(
        string id,
        string templateId,
        AthleteTeamSide side,
        AthleteRole role,
        int roleIndex,
        int level,
        AthleteTrainablesData trainables,
        Vector2 cords,
        int lookAt)
        : this(id, templateId, side, role, roleIndex, level, trainables, cords, lookAt, null, null, null, null, null)
    {
    }

    /// <summary>The same athlete at another level. The two share skills, cooldowns, buffs and stamina.</summary>
    public AthleteData(AthleteData other, int level)
        : this(
            other.Id,
            other.TemplateId,
            other.Side,
            other.Role,
            other.RoleIndex,
            level,
            other.Trainables,
            other.Cords,
            other.LookAt,
            other.Skills,
            other.Buffs,
            other.ActionCooldowns,
            staminaStatus: null,
            other._stamina)
    {
    }

    [JsonProperty("id", Required = Required.Always)]
    public string Id { get; }

    [JsonProperty("level")]
    public int Level { get; }

    [JsonProperty("skills")]
    public List<AthleteSkillData> Skills { get; }

    [JsonProperty("skinID")]
    public string? SkinId { get; init; }

    [JsonProperty("templateId")]
    public string TemplateId { get; }

    [JsonProperty("trainables", Required = Required.Always)]
    public AthleteTrainablesData Trainables { get; }

    [JsonProperty("buffs")]
    public List<AthleteBuffData> Buffs { get; }

    [JsonProperty("action-cooldowns")]
    public Dictionary<string, AthleteCooldown> ActionCooldowns { get; }

    /// <summary>The levels that the athlete starts with, read by <see cref="Init"/> alone.</summary>
    [JsonProperty("stamina")]
    public Dictionary<AthleteStaminaType, float> StaminaStatus { get; }

    [JsonProperty("role", Required = Required.Always)]
    public AthleteRole Role { get; }

    [JsonProperty("side", Required = Required.Always)]
    public AthleteTeamSide Side { get; }

    [JsonProperty("roleIndex")]
    public int RoleIndex { get; }

    [JsonProperty("cords")]
    public Vector2 Cords { get; set; }

    [JsonProperty("lookAt")]
    public int LookAt { get; set; }

    public AthleteTeamSide OtherSide => Side.Other();

    public bool IsGoalie => Role == AthleteRole.Goalkeeper;

    public Vector2 LookAtVector => Vector2Extensions.LookAtWorldAngle(LookAt);

    /// <summary>
    /// Running it again replaces the stamina objects: the sprint returns to its starting level and
    /// momentum to its first state.
    /// </summary>
    public void Init(ActionsCatalogConfig configActions)
    {
        InitLimitedStamina(configActions);
        InitBuffsStamina(configActions);
    }

    public void InitLimitedStamina(ActionsCatalogConfig configActions)
    {
        // A missing level becomes -1, which AthleteLimitedStamina reads as a request for the
        // configured initial level. A stored 0 is a real level and stays 0.
        var status = StaminaStatus.GetValueOrDefault(AthleteStaminaType.Sprint, -1);
        var data = configActions.Stamina[AthleteStaminaType.Sprint];
        // The sprint works just with limited stamina data; another kind in the catalogue stops the
        // setup here rather than later in play.
        _stamina[AthleteStaminaType.Sprint] = data is AthleteLimitedStaminaData limited
            ? new AthleteLimitedStamina(limited, status)
            : throw new InvalidOperationException($"Unknown stamina data type {data.GetType().Name}");
    }

    /// <summary>One momentum skill builds up at a time: the last of the list.</summary>
    public void InitBuffsStamina(ActionsCatalogConfig configActions)
    {
        foreach (var skill in Skills)
        {
            // Skills without momentum data are skipped and get no stamina object.
            if (configActions.IsStaminaSkill(skill.Id, out var staminaData) && staminaData is AthleteMomentumSkillData momentum)
            {
                var level = configActions.GetAction<OutcomesActionData>(skill.Id).Level(skill.Level);
                // The key is the momentum's type, not the skill, so a later skill of the same type
                // replaces the earlier one.
                _stamina[momentum.Type] = new AthleteMomentumSkillStamina(skill.Id, level, momentum.Duration, Side);
            }
        }
    }

    public bool HasSkill(string id) => Skills.Exists(s => s.Id == id);

    /// <summary>
    /// The id in the view data is not compared with this athlete's, so the caller has to pair them.
    /// </summary>
    public AthleteData UpdateView(AthleteViewData viewData)
    {
        Cords = viewData.Cords;
        LookAt = viewData.LookAt;
        return this;
    }

    /// <summary>
    /// Buffs pile up: a second one of the same type stands beside the first instead of replacing
    /// it.
    /// </summary>
    public void AddBuff(AthleteBuffData buff) => Buffs.Add(buff);

    public AthleteData UpdateBuffs(float remainingTime)
    {
        // The comparison is strict: a buff that ends at 60 is still here at 60 and goes at 59.9.
        Buffs.RemoveAll(b => b.IsCompleted(remainingTime));
        return this;
    }

    /// <summary>
    /// A new cooldown replaces the running one for that action, even if the old one would have
    /// lasted longer.
    /// </summary>
    public void AddActionCooldown(string actionId, AthleteCooldown cooldown) => ActionCooldowns[actionId] = cooldown;

    /// <summary>A cooldown counts until <see cref="UpdateActionCooldowns"/> has taken it away.</summary>
    public bool HasCooldown(string actionId) => ActionCooldowns.ContainsKey(actionId);

    public AthleteData UpdateActionCooldowns(float remainingTime)
    {
        foreach (var (actionId, cooldown) in ActionCooldowns)
        {
            if (cooldown.IsCompleted(remainingTime))
            {
                // Removing entries during the loop is allowed for a Dictionary on modern .NET;
                // adding one here would make the enumeration throw.
                ActionCooldowns.Remove(actionId);
            }
        }

        return this;
    }

    public AthleteData UpdateStamina(float secondsLeft)
    {
        // From 90 down to 88.5 gives 1.5 seconds. If the clock jumps up, the difference is
        // negative and counts as 0, so nobody recovers from it.
        var passed = MathF.Max(0, _staminaUpdatedAt - secondsLeft);
        foreach (var stamina in _stamina.Values)
        {
            stamina.Update(passed);
        }

        _staminaUpdatedAt = secondsLeft;
        return this;
    }

    public bool HasStamina(AthleteStaminaType type) => _stamina.ContainsKey(type);

    /// <summary>
    /// Throws for a type that the athlete lacks, as ActivateStamina does; ask HasStamina first.
    /// </summary>
    public IAthleteStamina GetCurrentStamina(AthleteStaminaType type) => _stamina[type];

    /// <summary>
    /// The meaning of the seconds depends on the type: the length of the sprint for the breath, the
    /// clock reading for momentum.
    /// </summary>
    public List<ActionBuffPayload> ActivateStamina(AthleteStaminaType type, float seconds) => _stamina[type].Activate(seconds);

    public void DumpStamina(AthleteStaminaType type, float seconds)
    {
        // An athlete without this type is passed over silently, so callers need no check.
        if (_stamina.TryGetValue(type, out var stamina))
        {
            stamina.Dump(seconds);
        }
    }

    /// <summary>
    /// Adds the staminas' factors to a neutral 1: a sprint state with -0.2 gives 0.8. Momentum
    /// contributes 0, because its effect comes as separate buffs.
    /// </summary>
    public float GetStaminaBuffsFactor()
    {
        var factors = 0f;
        foreach (var stamina in _stamina.Values)
        {
            factors += stamina.BuffFactor;
        }

        return 1 + factors;
    }

    /// <summary>
    /// Two staminas may ask for the same gesture, which then appears once.
    /// </summary>
    public List<AthleteGestureType> GetStaminaGestures() => [.. _stamina.Values.SelectMany(s => s.Gestures).Distinct()];

    /// <summary>The points that a tackle reaches: here, and one and two steps ahead.</summary>
    public List<Vector2> TackleCords() => [Cords, Cords + LookAtVector, Cords + (2 * LookAtVector)];

    public override string ToString() => $"{Side} {Role} {RoleIndex} - ID {Id}";
}
