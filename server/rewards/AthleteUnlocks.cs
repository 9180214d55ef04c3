using System.Text.Json.Serialization;
using Server.Players;
using Server.Tables;

namespace Server.Rewards;

/// <summary>A step of the way to a new athlete, for the client to show.</summary>
public sealed record UnlockEvent(
    [property: JsonPropertyName("type")] string Type,
    [property: JsonPropertyName("athleteTemplateId")] string? TemplateId,
    [property: JsonPropertyName("progressTokens")] UnlockTokens Tokens);

public sealed record UnlockTokens(
    [property: JsonPropertyName("from")] int From,
    [property: JsonPropertyName("to")] int To,
    [property: JsonPropertyName("target")] int Target);

/// <summary>Tokens always go to the next athlete that the player's rank allows. What is too much waits for a higher rank.</summary>
public sealed class AthleteUnlocks(GameTables tables)
{
    /// <summary>The athlete that tokens are being collected for, or null when the rank allows no other.</summary>
    public Athlete? Next(Player player) =>
        tables.Athletes.Athletes.FirstOrDefault(athlete => athlete.UnlockAtRank <= player.Standing.Rank && !player.Owns(athlete.Id));

    public int Target(Athlete athlete) => tables.Economy.UnlockTokens[athlete.Rarity];

    /// <summary>The steps to show for an athlete who has come without tokens.</summary>
    public IEnumerable<UnlockEvent> AtOnce(string templateId)
    {
        var target = Target(tables.Athletes[templateId]);
        var progress = new UnlockTokens(From: 0, target, target);
        return [new("athlete_unlock_progressed", templateId, progress), new("athlete_unlock_completed", templateId, progress)];
    }

    /// <summary>Adds tokens and creates the athletes that they pay for.</summary>
    public List<UnlockEvent> Add(Player player, int tokens, DateTime now)
    {
        var events = new List<UnlockEvent>();
        var before = player.Wallet.Tokens;
        player.Wallet.Tokens += tokens;
        while (Next(player) is { } athlete)
        {
            var target = Target(athlete);

            // What has waited for a higher rank fills the way only now.
            var progress = new UnlockTokens(before < target ? before : 0, Math.Min(player.Wallet.Tokens, target), target);
            if (events.Count > 0)
            {
                events.Add(new UnlockEvent("athlete_unlock_created", athlete.Id, progress));
            }

            if (progress.To < target && progress.To == progress.From)
            {
                return events;
            }

            events.Add(new UnlockEvent("athlete_unlock_progressed", athlete.Id, progress));
            if (progress.To < target)
            {
                return events;
            }

            events.Add(new UnlockEvent("athlete_unlock_completed", athlete.Id, progress));
            player.Wallet.Tokens -= target;
            player.AddAthlete(athlete, now);
            before = 0;
        }

        if (player.Wallet.Tokens > before)
        {
            var leftover = new UnlockTokens(before, player.Wallet.Tokens, player.Wallet.Tokens);
            events.Add(new UnlockEvent("athlete_tokens_leftover_granted", null, leftover));
        }

        return events;
    }
}
