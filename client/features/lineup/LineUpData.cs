using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Collection;
using Client.Match;
using Client.Ui.Components;
using Newtonsoft.Json;

namespace Client.Features.LineUp;

/// <summary>The team as the server last described it: a widget for each place, and one about the whole.</summary>
public sealed class LineUpData : BaseDataRecord
{
    public const string JsonName = "lineup";
    public const string RootName = "LineUpUIRoot";
    private const string TeamWidget = "manage_lineup";

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    private readonly List<LineUpWidget> _widgets = [];

    [JsonIgnore]
    public IEnumerable<LineUpAthleteSlot> AthleteSlots => _widgets.Select(widget => widget.Payload).Where(slot => slot.Type != TeamWidget);

    public override string GetJSONName() => JsonName;
}

public sealed class LineUpComponentsData : ComponentDataRecord
{
    public override string GetJSONName() => "lineupComponents";
}

public sealed record LineUpWidget(LineUpAthleteSlot Payload);

/// <param name="Type">Only the widget about the whole team must have one.</param>
/// <param name="Position">The place itself.</param>
/// <param name="AvailableSwaps">Places with which it can change its athlete.</param>
/// <param name="AvailableAthletes">Who does not play yet and could play here.</param>
public sealed record LineUpAthleteSlot(
    string? Type, Position Position, List<AvailableSwap>? AvailableSwaps, List<AvailableAthlete>? AvailableAthletes)
{
    [JsonIgnore]
    public bool HasSwaps => AvailableSwaps is { Count: > 0 } || AvailableAthletes is { Count: > 0 };
}

/// <param name="Athlete">None when nobody plays there.</param>
/// <param name="Role">What one does there.</param>
/// <param name="RoleIndex">Counts the places of a role.</param>
public sealed record Position(AthleteDetails? Athlete, AthleteRoleType Role, int RoleIndex);

/// <param name="Id">Of the player's own athlete.</param>
/// <param name="Power">What the athlete adds to the team.</param>
public sealed record AthleteDetails(string Id, int Power);

public sealed record AvailableAthlete([property: JsonProperty("assign")] CtaDetails Cta, AthleteDetails Athlete);

public sealed record AvailableSwap(CtaDetails Swap, Position Position);

/// <summary>A place in the team as a card shows it.</summary>
/// <param name="RoleType">What one does there.</param>
/// <param name="RoleIndex">Counts the places of a role.</param>
/// <param name="Athlete">None when nobody plays there.</param>
/// <param name="Power">What the athlete adds to the team.</param>
/// <param name="HasReplacement">Whether somebody else could play there.</param>
/// <param name="Gain">What the team gains by the best of those who do not play yet.</param>
public sealed record BallerLineUpCardViewData(
    AthleteRoleType RoleType, int RoleIndex, AthleteMetaData? Athlete, int Power, bool HasReplacement = false, int Gain = 0)
{
    public string Name => Athlete?.CatalogData?.BallerName ?? "ghost";

    public bool HasBetter => Gain > 0;
}

/// <summary>Somebody who could play at a place.</summary>
/// <param name="CardViewData">Who it is.</param>
/// <param name="Signature">By which the server knows the change.</param>
/// <param name="IsSwap">Whether they play already, and the two change places.</param>
public sealed record LineUpSwapAthleteData(BallerLineUpCardViewData CardViewData, string Signature, bool IsSwap);
