using System.Runtime.Serialization;
using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Ballers;
using Client.Match;
using Client.Server;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Features.Lobby.LineUp;

/// <summary>The team as the server last described it.</summary>
public sealed class LineUpData : BaseDataRecord
{
    public const string JsonName = "lineup";
    private const string TeamWidget = "manage_lineup";

    public string LineUpRootName { get; } = "LineUpUIRoot";

    public string LineUp6X6FormationName { get; } = "Line_Up_6x6";

    /// <summary>One for each place, and one about the whole.</summary>
    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ServerWidgetData> Widgets
    {
        get;
        private set
        {
            var teams = value.ToLookup(widget => widget.Type == TeamWidget, widget => widget.Payload);
            AthleteSlots = [.. teams[false].Select(payload => payload.Read<LineUpAthleteSlot>()!)];
            Lineup = teams[true].LastOrDefault()?["lineup"]?.Read<Lineup>() ?? Lineup;
            field = value;
        }
    } = [];

    /// <summary>What stands at the head of the screen.</summary>
    [JsonProperty("components", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public JObject Components { get; private set; } = [];

    [JsonIgnore]
    public int StarsBalance => Components.BalanceOf("stars");

    [JsonIgnore]
    public int GemsBalance => Components.BalanceOf("gems");

    public Lineup? Lineup { get; private set; }

    /// <summary>The places, in the order of their widgets.</summary>
    public IReadOnlyList<LineUpAthleteSlot> AthleteSlots { get; private set; } = [];

    public override string GetJSONName() => JsonName;
}

/// <param name="Id">The server's name for the team.</param>
/// <param name="Formation">How many play in each line. Where they stand on the screen, its view says.</param>
public sealed record Lineup(string Id, string Formation);

/// <param name="Position">The place itself.</param>
/// <param name="AvailableSwaps">Places with which it can change its athlete.</param>
/// <param name="AvailableAthletes">Who does not play yet and could play here.</param>
public sealed record LineUpAthleteSlot(Position Position, List<AvailableSwap>? AvailableSwaps, List<AvailableAthlete>? AvailableAthletes)
{
    [JsonIgnore]
    public bool HasSwaps => AvailableSwaps is { Count: > 0 } || AvailableAthletes is { Count: > 0 };
}

/// <param name="Athlete">None when nobody plays there.</param>
/// <param name="Role">What one does there.</param>
/// <param name="RoleIndex">Counts the places of a role.</param>
public sealed record Position(AthleteDetails? Athlete, AthleteRoleType Role, int RoleIndex);

/// <param name="Id">Of the player's own athlete.</param>
/// <param name="Power">How good the athlete is altogether: a level says little without the rarity.</param>
public sealed record AthleteDetails(string Id, int Power);

public sealed record AvailableAthlete([property: JsonProperty("assign")] CtaDetails Cta, AthleteDetails Athlete);

public sealed record AvailableSwap(CtaDetails Swap, Position Position, string? Status);

public enum LineUpSlotState
{
    None = 0,

    [EnumMember(Value = "missing_position")]
    Missing = 1,

    [EnumMember(Value = "assigned_position")]
    Assigned = 2,
}

/// <summary>A place in the team as a card shows it.</summary>
/// <param name="RoleType">What one does there.</param>
/// <param name="RoleIndex">Counts the places of a role.</param>
/// <param name="Athlete">None when nobody plays there.</param>
/// <param name="Power">How good that athlete is; 0 when nobody plays there.</param>
/// <param name="HasReplacement">Whether another athlete could play there.</param>
/// <param name="Gain">
/// How much better the best reserve is than the athlete who plays there. None without a reserve. Lessons point to the place where that is
/// most.
/// </param>
/// <param name="OnClickAnalyticAction">Tells analytics that the player asks who else could.</param>
public sealed record BallerLineUpCardViewData(
    AthleteRoleType RoleType,
    int RoleIndex,
    AthleteMetaData? Athlete,
    int Power = 0,
    bool HasReplacement = false,
    int? Gain = null,
    Action? OnClickAnalyticAction = null)
{
    public LineUpSlotState SlotState => Athlete is null ? LineUpSlotState.Missing : LineUpSlotState.Assigned;

    public string? Name => Athlete?.CatalogData?.BallerName;

    public int Lvl => Athlete?.Level ?? 0;

    public AthleteRarity Rarity => Athlete?.CatalogData?.Rarity ?? AthleteRarity.None;

    public string? AthleteId => Athlete?.Pid;

    public string? TemplateId => Athlete?.TemplateId;
}

/// <summary>An athlete who could play at a place, with the signature by which the server knows the change.</summary>
/// <param name="CardViewData">Who it is.</param>
/// <param name="SwapSignature">For those who play already: the two change places.</param>
/// <param name="AssignSignature">For those who do not.</param>
public sealed record LineUpSwapAthleteData(BallerLineUpCardViewData CardViewData, string? SwapSignature, string? AssignSignature)
{
    public bool IsSwap => SwapSignature is not null;
}
