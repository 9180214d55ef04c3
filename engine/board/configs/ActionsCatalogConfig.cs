/*
 * Finds the data of an action by its id or by its type. A type first passes through
 * ActionsOverrides, which turns a button into the intent that serves it, then becomes a "core:"
 * id, and that id is the key into Catalog. Skills lie in the same catalog under their own ids and
 * are matched by the type they execute. The constructor adds the dummies to the catalog it is
 * given, so lookups find them like loaded entries.
 */
using Newtonsoft.Json;

namespace Engine.Board.Configs;

/// <summary>All that an athlete can do, by action id. Core actions are named "core:" and their type; skills have their own ids.</summary>
public sealed class ActionsCatalogConfig
{
    /// <summary>Requests that have no data of their own, only an id.</summary>
    public static readonly IReadOnlyDictionary<AthleteActionType, string> ActionDummies = new Dictionary<AthleteActionType, string>
    {
        [AthleteActionType.TapShot] = "core:tap-shot",
    };

    /// <summary>What the buttons ask for, and the action whose data serves it.</summary>
    public static readonly IReadOnlyDictionary<AthleteActionType, AthleteActionType> ActionsOverrides = new Dictionary<AthleteActionType, AthleteActionType>
    {
        [AthleteActionType.TapPassGrounded] = AthleteActionType.PassGroundedIntent,
        [AthleteActionType.TapPassGroundedGentle] = AthleteActionType.PassGroundedIntent,
        [AthleteActionType.TapPassGrounded180FallbackGentle] = AthleteActionType.PassGroundedIntent,
        [AthleteActionType.TapPassGrounded360FallbackGentle] = AthleteActionType.PassGroundedIntent,
        [AthleteActionType.TapPassGroundedStrong] = AthleteActionType.PassGroundedIntent,
        [AthleteActionType.TapPassGrounded180FallbackStrong] = AthleteActionType.PassGroundedIntent,
        [AthleteActionType.TapPassGrounded360FallbackStrong] = AthleteActionType.PassGroundedIntent,
        [AthleteActionType.TapPassLofted] = AthleteActionType.PassLoftedIntent,
        [AthleteActionType.TapPassLoftedGentle] = AthleteActionType.PassLoftedIntent,
        [AthleteActionType.TapPassLofted180FallbackGentle] = AthleteActionType.PassLoftedIntent,
        [AthleteActionType.TapPassLofted360FallbackGentle] = AthleteActionType.PassLoftedIntent,
        [AthleteActionType.TapPassLoftedStrong] = AthleteActionType.PassLoftedIntent,
        [AthleteActionType.TapPassLofted180FallbackStrong] = AthleteActionType.PassLoftedIntent,
        [AthleteActionType.TapPassLofted360FallbackStrong] = AthleteActionType.PassLoftedIntent,
        [AthleteActionType.TapShotGrounded] = AthleteActionType.ShotGroundedIntent,
        [AthleteActionType.TapShotLofted] = AthleteActionType.ShotLoftedIntent,
        [AthleteActionType.TapTackle] = AthleteActionType.TackleIntent,
        [AthleteActionType.TapSlideTackle] = AthleteActionType.SlideTackleIntent,
    };

    /// <summary>
    /// Must stay equal to the prefix that AthleteActionData.OverrideId writes. If the two differ,
    /// IsCore no longer recognises the ids made there.
    /// </summary>
    private const string CorePrefix = "core:";

    /// <summary>
    /// Must stay below ActionsOverrides: static fields are set in the order of the text, and
    /// GetOverrideActionType reads that table while this one is built. TapTackle, for example,
    /// becomes TackleIntent first, so both types share one id.
    /// </summary>
    private static readonly Dictionary<AthleteActionType, string> CoreActionIds = Enum.GetValues<AthleteActionType>()
        .ToDictionary(type => type, type => AthleteActionData.OverrideId(GetOverrideActionType(type)));

    /// <summary>
    /// Json.NET matches the parameters to JSON properties by name; "skill-stamina" needs the
    /// attribute because a C# name can't hold a hyphen.
    /// </summary>
    [JsonConstructor]
    public ActionsCatalogConfig(
        Dictionary<string, AthleteActionData> catalog,
        Dictionary<AthleteStaminaType, AthleteStaminaData> stamina,
        Dictionary<AthleteGestureType, float> gestures,
        [JsonProperty("skill-stamina")] Dictionary<string, AthleteSkillStaminaData> skillStamina)
    {
        // The dictionary is kept, not copied, so the loop below also changes the one that was
        // passed in.
        Catalog = catalog;
        foreach (var (type, id) in ActionDummies)
        {
            // The indexer replaces a loaded entry with the same id, where Add would throw. The
            // entry is a plain AthleteActionData without levels, so CoreIds leaves it out and
            // asking for it as OutcomesActionData throws.
            Catalog[id] = new AthleteActionData(id, ActionDataType.Simple, type, "unknown");
        }

        Stamina = stamina;
        Gestures = gestures;
        SkillStamina = skillStamina;
    }

    [JsonProperty("catalog")]
    public Dictionary<string, AthleteActionData> Catalog { get; }

    /// <summary>The lightest gesture is shown.</summary>
    [JsonProperty("gestures")]
    public Dictionary<AthleteGestureType, float> Gestures { get; }

    [JsonProperty("skill-stamina")]
    public Dictionary<string, AthleteSkillStaminaData> SkillStamina { get; }

    [JsonProperty("stamina")]
    public Dictionary<AthleteStaminaType, AthleteStaminaData> Stamina { get; }

    /// <summary>The core actions that have levels, by id.</summary>
    [JsonIgnore]
    public List<string> CoreIds =>
        [.. Catalog.Values.OfType<OutcomesActionData>().Select(action => action.Id).Where(IsCore).Distinct()];

    /// <summary>The action whose data serves this one: for a button the intent that it starts.</summary>
    public static AthleteActionType GetOverrideActionType(AthleteActionType type) => ActionsOverrides.GetValueOrDefault(type, type);

    /// <summary>Who wants to sprint may use a nitro.</summary>
    public static AthleteActionType AdjustSkillExecuteType(AthleteActionType actionType) =>
        actionType == AthleteActionType.Sprint ? AthleteActionType.Nitro : actionType;

    /// <summary>
    /// The table has each defined type, so only a number outside the enum throws. TapPassLofted and
    /// TapPassLoftedGentle both give the id of PassLoftedIntent.
    /// </summary>
    public static string GetCoreActionId(AthleteActionType type) => CoreActionIds[type];

    public static bool IsCore(AthleteAction action) => IsCore(action.ActionId);

    /// <summary>
    /// Ordinal comparison is exact and ignores the culture: "Core:hold" is not a core id.
    /// </summary>
    public static bool IsCore(string actionId) => actionId.StartsWith(CorePrefix, StringComparison.Ordinal);

    /// <summary>
    /// Fails in two ways: an unknown id throws KeyNotFoundException from the index, a known one of
    /// another class throws InvalidCastException.
    /// </summary>
    public T GetAction<T>(string id)
        where T : AthleteActionData => Catalog[id] as T
        ?? throw new InvalidCastException($"The action associated with {id} is not of type {typeof(T).FullName}.");

    /// <summary>
    /// Unlike the generic overload, this gives null for an unknown id, so use it where the id may
    /// be missing.
    /// </summary>
    public AthleteActionData? GetAction(string id) => Catalog.GetValueOrDefault(id);

    /// <summary>
    /// T must fit the data of the intent, not the button: TapShotGrounded returns the entry of
    /// ShotGroundedIntent.
    /// </summary>
    public T GetCoreAction<T>(AthleteActionType type)
        where T : AthleteActionData => Catalog[GetCoreActionId(type)] as T
        ?? throw new InvalidCastException($"The action associated with type {type} is not of type {typeof(T).FullName}.");

    /// <summary>The levels of the athlete's skills that are carried out as the given type, by skill id.</summary>
    public Dictionary<string, int> FilterSkillsOfType(List<AthleteSkillData> selfSkills, AthleteActionType actionType)
    {
        // For Sprint the loop compares with Nitro, so it returns the nitro skills.
        var executeType = AdjustSkillExecuteType(actionType);
        var skills = new Dictionary<string, int>();
        foreach (var skill in selfSkills)
        {
            // A skill id that the catalog lacks throws here and ends the whole search, even if its
            // type would not have matched.
            if (GetAction<AthleteActionData>(skill.Id).ExecuteType == executeType)
            {
                // Add throws if a matching skill is listed twice, so the ids in the athlete's list
                // must be unique.
                skills.Add(skill.Id, skill.Level);
            }
        }

        return skills;
    }

    /// <summary>
    /// A gesture without a weight counts as 0 and goes before those with positive weights; equal
    /// weights keep their given order. With A at 2, B at 0.5 and C unlisted, the result is C, B, A.
    /// </summary>
    public List<AthleteGestureType> PrioritizeGestures(List<AthleteGestureType> gestures) =>
        [.. gestures.OrderBy(g => Gestures.GetValueOrDefault(g))];

    /// <summary>
    /// When the result is false, staminaData is null.
    /// </summary>
    public bool IsStaminaSkill(string skillId, out AthleteSkillStaminaData? staminaData) =>
        SkillStamina.TryGetValue(skillId, out staminaData);
}
