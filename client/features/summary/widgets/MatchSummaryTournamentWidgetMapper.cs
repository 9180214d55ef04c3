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
        if (cup.Locked is { } closed)
        {
            widget.AddField("unlock_at_rank", closed.UnlockAtRank);
            AddCard(widget, TournamentWidgetState.Locked, isLockShown: true);
        }
        else if (cup.Payload is null)
        {
            AddCard(widget, TournamentWidgetState.OldClaim, isLockShown: false);
        }

        widget.AddField("hasClaimTournament", claims.Count > 0);
        widget.AddField("allClaimables", claims);
        if (cup.Payload is { } progress)
        {
            AddProgress(widget, progress);
        }

        return widget;
    }

    private static List<CallToAction> GetClaimsData(TournamentProgression cup) =>
        [.. (cup.Claims?.Claims ?? []).Select(claim => claim.Cta.Find(cta => cta.Action == ClaimActionValue)).OfType<CallToAction>()];

    private static void AddProgress(WidgetData widget, TournamentProgressionPayload progress)
    {
        widget.AddField("isUnlockedNow", progress.IsUnlockedNow);
        widget.AddField("unlocked_text_active", progress.IsUnlockedNow);
        widget.AddField("endsAtString", progress.Tournament?.EndsAt);
        widget.AddField("events", progress.Events);
        foreach (var step in progress.Events ?? [])
        {
            AddEvent(widget, step, progress.IsUnlockedNow);
        }
    }

    private static void AddEvent(WidgetData widget, TournamentEvent step, bool isUnlockedNow)
    {
        switch (step.Type)
        {
            case "pointsGained":
                AddNumber(widget, "currentRank", step.Place?.Current);
                AddNumber(widget, "previousRank", step.Place?.Previous);
                widget.AddField("progress_points_text", GetPointsText(widget, step.Points));
                AddPoints(widget, step.Points, step.Points?.Previous);
                AddOutsideReward(widget, step.RewardsThreshold);
                AddCard(widget, TournamentWidgetState.InTournament, isUnlockedNow);
                break;
            case "rewardsUpdated":
                widget.AddField("RewardsThreshold", step.RewardsThreshold);
                AddOutsideReward(widget, step.RewardsThreshold);
                break;
            case "eligibilityGained":
                AddPointsNeeded(widget, step.EligibilityThreshold - (step.Points?.Current ?? step.EligibilityThreshold));
                widget.AddField("ineligible_to_join_text", "To join");
                widget.AddField("EligibilityThreshold", step.EligibilityThreshold);
                AddNumber(widget, "previousRank", step.Place?.Previous);
                AddPoints(widget, step.Points, step.Points?.Previous);
                widget.AddField("ineligible_points_text", GetPointsText(widget, step.Points));
                AddCard(widget, TournamentWidgetState.NotEligible, isUnlockedNow);
                break;
            case "eligibilityPassed":
                if (step.Points?.Current >= step.EligibilityThreshold)
                {
                    widget.AddField("ineligible_get_points_text", "You're in!");
                    widget.AddField("ineligible_to_join_text", string.Empty);
                    widget.AddField("ineligible_get_points_trophy_icon", false);
                    widget.AddField("ineligible_points_shadow", false);
                }
                else
                {
                    AddPointsNeeded(widget, step.EligibilityThreshold - step.Points?.Current);
                }

                widget.AddField("ineligible_points_text", GetPointsText(widget, step.Points));

                // Who has just come in, nobody knows from where, had half of what it takes.
                AddPoints(widget, step.Points, step.Points?.Previous ?? (step.EligibilityThreshold / 2));
                AddCard(widget, TournamentWidgetState.JustQualified, isUnlockedNow);
                break;
        }
    }

    /// <param name="widget">Gets it.</param>
    /// <param name="state">Says which of the cards it is.</param>
    /// <param name="isLockShown">Whether the lock is seen first.</param>
    private static void AddCard(WidgetData widget, TournamentWidgetState state, bool isLockShown)
    {
        widget.AddField("WidgetState", state);
        widget.AddField("tournament_locked_card", isLockShown);
        widget.AddField("tournament_ineligible_card", state is TournamentWidgetState.NotEligible or TournamentWidgetState.JustQualified);
        widget.AddField("tournament_progress_card", state == TournamentWidgetState.InTournament);
        widget.AddField("tournament_claim_card", state == TournamentWidgetState.OldClaim);
    }

    private static void AddNumber(WidgetData widget, string id, int? number)
    {
        if (number is { } known)
        {
            widget.AddField(id, known);
        }
    }

    private static void AddPoints(WidgetData widget, Points? points, int? previous)
    {
        AddNumber(widget, "previousTournamentPoints", previous);
        AddNumber(widget, "currentTournamentPoints", points?.Current ?? previous);
    }

    private static void AddOutsideReward(WidgetData widget, int threshold)
    {
        if (threshold != 0)
        {
            widget.AddField("progress_outside_reward_container", true);
            widget.AddField("progress_outside_reward_text_object", true);
            widget.AddField("progress_outside_reward_text", OutsideRewardText.Format(threshold));
        }
    }

    private static void AddPointsNeeded(WidgetData widget, int? points)
    {
        widget.AddField("ineligible_get_points_text", $"Get {(points < 0 ? 0 : points)}");
        widget.AddField("ineligible_get_points_trophy_icon", true);
    }

    private static string GetPointsText(WidgetData widget, Points? points) =>
        points is { Current: { } now, Previous: { } before } && now != before ? $"+ {now - before}" : DisablePointsGainedAnimation(widget);

    /// <summary>Where nothing was gained, nothing flies.</summary>
    private static string DisablePointsGainedAnimation(WidgetData widget)
    {
        foreach (var icon in new[] { "ineligible_trophy_icon", "ineligible_bigger_trophy_icon", "progress_trophy_img", "progress_bigger_trophy_img" })
        {
            widget.AddField(icon, false);
        }

        return string.Empty;
    }
}
