using Client.Core.Records;
using Client.Core.Tools;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>Tells what a match has done for the player's place in the cup. Of several events, the first one that says it counts.</summary>
public sealed class MatchSummaryTournamentWidgetMapper : IFlexWidgetMapper
{
    public const string ClaimActionValue = "claim_prizes_in_match_summary_scene";
    public const string ResultTextInsideTournament = "you finished #{0}";
    public const string ResultTextOutsideTournament = "the tournament is over";

    /// <summary>From there the place counts when there was none before.</summary>
    public const int StartingRank = 99;

    private const string OutsideRewardText = "only top {0} win";

    public bool CanMap(string? widgetType) => widgetType == "tournament_progression";

    public WidgetData? Map(ServerWidgetData serverData)
    {
        var cup = serverData.Payload.Read<TournamentProgression>()!;
        var claims = GetClaimsData(cup);
        if (cup is { Payload: null, Locked: null } && claims.Count == 0)
        {
            return null;
        }

        var widget = new WidgetData { Asset = serverData.Asset ?? string.Empty, Id = serverData.Id ?? string.Empty };
        widget.AddField("isUnlockedNow", cup.Payload?.IsUnlockedNow == true);
        widget.AddField("unlock_at_rank", cup.Locked?.UnlockAtRank ?? cup.Payload?.UnlockAtRank ?? 0);
        if (cup.Locked is not null)
        {
            widget.AddField("WidgetState", TournamentWidgetState.Locked);
        }
        else if (cup.Payload is null)
        {
            widget.AddField("WidgetState", TournamentWidgetState.OldClaim);
        }

        widget.AddField("hasClaimTournament", claims.Count > 0);
        widget.AddField("allClaimables", claims);
        widget.AddField("claimedPlace", cup.Claims?.Claims is [{ Place: var place }, ..] ? place : 0);
        widget.AddField("endsAtString", cup.Payload?.Tournament?.EndsAt);
        foreach (var step in cup.Payload?.Events ?? [])
        {
            AddEvent(widget, step);
        }

        return widget;
    }

    private static List<CallToAction> GetClaimsData(TournamentProgression cup) =>
        [.. (cup.Claims?.Claims ?? []).Select(claim => claim.Cta.Find(cta => cta.Action == ClaimActionValue)).OfType<CallToAction>()];

    private static void AddEvent(WidgetData widget, TournamentEvent step)
    {
        if (step.RewardsThreshold > 0)
        {
            widget.AddField("RewardsThreshold", step.RewardsThreshold);
            widget.AddField("progress_outside_reward_text", OutsideRewardText.Format(step.RewardsThreshold));
        }

        switch (step.Type)
        {
            case "pointsGained":
                widget.AddField("WidgetState", TournamentWidgetState.InTournament);
                AddPlace(widget, step);
                AddPoints(widget, step, step.Points?.Previous ?? 0);
                break;
            case "eligibilityGained":
                widget.AddField("WidgetState", TournamentWidgetState.NotEligible);
                AddPlace(widget, step);
                AddPoints(widget, step, step.Points?.Previous ?? 0);
                AddWayIn(widget, step, isIn: false);
                break;
            case "eligibilityPassed":
                widget.AddField("WidgetState", TournamentWidgetState.JustQualified);

                // Who has just come in, nobody knows from where, had half of what it takes.
                AddPoints(widget, step, step.Points?.Previous ?? (step.EligibilityThreshold / 2));
                AddWayIn(widget, step, isIn: step.Points?.Current >= step.EligibilityThreshold);
                break;
        }
    }

    private static void AddPlace(WidgetData widget, TournamentEvent step)
    {
        if (step.Place?.Current is { } current)
        {
            widget.AddField("currentRank", current);
        }

        if (step.Place?.Previous is { } previous)
        {
            widget.AddField("previousRank", previous);
        }
    }

    private static void AddPoints(WidgetData widget, TournamentEvent step, int previous)
    {
        widget.AddField("previousTournamentPoints", previous);
        widget.AddField("currentTournamentPoints", step.Points?.Current ?? previous);
        widget.AddField("has_gained_points", step.Points?.Gained > 0);
        widget.AddField("progress_points_text", GetPointsText(step.Points));
    }

    private static string GetPointsText(Points? points) => points?.Gained > 0 ? $"+ {points.Gained}" : string.Empty;

    private static void AddWayIn(WidgetData widget, TournamentEvent step, bool isIn)
    {
        var left = Math.Max(step.EligibilityThreshold - (step.Points?.Current ?? step.EligibilityThreshold), 0);
        widget.AddField("EligibilityThreshold", step.EligibilityThreshold);
        widget.AddField("ineligible_get_points_text", isIn ? "You're in!" : $"Get {left}");
        widget.AddField("ineligible_to_join_text", isIn ? string.Empty : "To join");
    }
}
