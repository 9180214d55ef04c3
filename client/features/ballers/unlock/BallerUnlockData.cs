using System.Runtime.Serialization;
using Client.Core.Records;
using Client.Features.Athletes;
using Newtonsoft.Json;

namespace Client.Features.Ballers.Unlock;

/// <summary>Steps towards new athletes that the player has not seen yet.</summary>
public sealed class BallerUnlockData : BaseDataRecord
{
    public const string JsonName = "athleteUnlocks";
    public const string BallerUnlockRootName = "BallerUnlockRoot";
    public const string BallerUnlockProgressionName = "BallerUnlockProgression";

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<BallerUnlockWidget> Widgets { get; private set; } = [];

    /// <summary>Cards of their own for some rarities.</summary>
    [JsonProperty("progressionViewsByRarity", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ProgressionView> ProgressionViewsByRarity { get; private set; } = [];

    [JsonIgnore]
    public List<BallerUnlockEvent> Events => Widgets is [{ Payload.Events: { } events }, ..] ? events : [];

    /// <summary>All steps of the next athlete.</summary>
    [JsonIgnore]
    public IReadOnlyList<BallerUnlockEvent> Next => Events.FindAll(step => step.BallerTemplateId == Events[0].BallerTemplateId);

    /// <summary>Ends when the player has seen how near the next athlete is, or that they have joined.</summary>
    [JsonIgnore]
    public TaskCompletionSource? ProgressionSource { get; set; }

    /// <summary>Ends when the player has met the new athlete.</summary>
    [JsonIgnore]
    public TaskCompletionSource? AthleteClaimSource { get; set; }

    public string GetProgressionViewName(AthleteRarity rarity) =>
        ProgressionViewsByRarity.Find(view => view.Rarity == rarity)?.Name ?? BallerUnlockProgressionName;

    public override string GetJSONName() => JsonName;
}

public sealed record ProgressionView(AthleteRarity Rarity, string Name);

public sealed record BallerUnlockWidget(BallerUnlockPayload? Payload);

public sealed record BallerUnlockPayload(List<BallerUnlockEvent>? Events);

/// <param name="Type">What has happened.</param>
/// <param name="BallerTemplateId">On the way to whom; none for tokens that wait for a higher rank.</param>
/// <param name="Tokens">How far it is.</param>
public sealed record BallerUnlockEvent(
    BallerUnlockEventType Type,
    [property: JsonProperty("athleteTemplateId")] string? BallerTemplateId,
    [property: JsonProperty("progressTokens")] UnlockProgressTokens Tokens);

public sealed record UnlockProgressTokens(int From, int To, int Target);

public enum BallerUnlockEventType
{
    [EnumMember(Value = "athlete_unlock_progressed")]
    Progressed = 0,

    [EnumMember(Value = "athlete_unlock_completed")]
    Completed = 1,

    /// <summary>Tokens are collected for a new athlete.</summary>
    [EnumMember(Value = "athlete_unlock_created")]
    Created = 2,

    [EnumMember(Value = "athlete_tokens_leftover_granted")]
    Leftovers = 3,
}
