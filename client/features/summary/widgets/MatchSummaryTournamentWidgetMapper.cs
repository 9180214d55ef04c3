using Client.Core.Records;
using Client.Core.Tools;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>Tells what a match has done for the player's place in the cup. Of several events, the first one that says it counts.</summary>
public sealed class MatchSummaryTournamentWidgetMapper : IFlexWidgetMapper
{
    public const string IsUnlockedNowId = "isUnlockedNow";
    public const string UnlockedTextActiveId = "unlocked_text_active";
    public const string UnlockAtRankId = "unlock_at_rank";
    public const string WidgetStateId = "WidgetState";
    public const string TournamentLockedCardId = "tournament_locked_card";
    public const string TournamentIneligibleCardId = "tournament_ineligible_card";
    public const string TournamentProgressCardId = "tournament_progress_card";
    public const string TournamentClaimCardId = "tournament_claim_card";
    public const string HasClaimTournamentId = "hasClaimTournament";
    public const string AllClaimablesId = "allClaimables";
    public const string EndsAtStringId = "endsAtString";
    public const string EventsId = "events";
    public const string CurrentRankId = "currentRank";
    public const string PreviousRankId = "previousRank";
    public const string CurrentTournamentPointsId = "currentTournamentPoints";
    public const string PreviousTournamentPointsId = "previousTournamentPoints";
    public const string ProgressPointsTextId = "progress_points_text";
    public const string IneligiblePointsTextId = "ineligible_points_text";
    public const string IneligibleTrophyIconId = "ineligible_trophy_icon";
    public const string IneligibleBiggerTrophyIconId = "ineligible_bigger_trophy_icon";
    public const string ProgressTrophyImgId = "progress_trophy_img";
    public const string ProgressBiggerTrophyImgId = "progress_bigger_trophy_img";
    public const string RewardsThresholdId = "RewardsThreshold";
    public const string ProgressOutsideRewardContainerId = "progress_outside_reward_container";
    public const string ProgressOutsideRewardTextObjectId = "progress_outside_reward_text_object";
    public const string ProgressOutsideRewardTextId = "progress_outside_reward_text";
    public const string EligibilityThresholdId = "EligibilityThreshold";
    public const string IneligibleGetPointsTextId = "ineligible_get_points_text";
    public const string IneligibleToJoinTextId = "ineligible_to_join_text";
    public const string IneligibleGetPointsTrophyIconId = "ineligible_get_points_trophy_icon";
    public const string IneligiblePointsShadowId = "ineligible_points_shadow";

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
            widget.AddField(UnlockAtRankId, closed.UnlockAtRank);
            AddCard(widget, TournamentWidgetState.Locked, isLockShown: true);
        }
        else if (cup.Payload is null)
        {
            AddCard(widget, TournamentWidgetState.OldClaim, isLockShown: false);
        }

        widget.AddField(HasClaimTournamentId, claims.Count > 0);
        widget.AddField(AllClaimablesId, claims);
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
        widget.AddField(IsUnlockedNowId, progress.IsUnlockedNow);
        widget.AddField(UnlockedTextActiveId, progress.IsUnlockedNow);
        widget.AddField(EndsAtStringId, progress.Tournament?.EndsAt);
        widget.AddField(EventsId, progress.Events);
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
                AddNumber(widget, CurrentRankId, step.Place?.Current);
                AddNumber(widget, PreviousRankId, step.Place?.Previous);
                widget.AddField(ProgressPointsTextId, GetPointsText(widget, step.Points));
                AddPoints(widget, step.Points, step.Points?.Previous);
                AddOutsideReward(widget, step.RewardsThreshold);
                AddCard(widget, TournamentWidgetState.InTournament, isUnlockedNow);
                break;
            case "rewardsUpdated":
                AddOutsideReward(widget, step.RewardsThreshold);
                break;
            case "eligibilityGained":
                AddPointsNeeded(widget, step.EligibilityThreshold - (step.Points?.Current ?? step.EligibilityThreshold));
                widget.AddField(IneligibleToJoinTextId, "To join");
                widget.AddField(EligibilityThresholdId, step.EligibilityThreshold);
                AddNumber(widget, PreviousRankId, step.Place?.Previous);
                AddPoints(widget, step.Points, step.Points?.Previous);
                widget.AddField(IneligiblePointsTextId, GetPointsText(widget, step.Points));
                AddCard(widget, TournamentWidgetState.NotEligible, isUnlockedNow);
                break;
            case "eligibilityPassed":
                if (step.Points?.Current >= step.EligibilityThreshold)
                {
                    widget.AddField(IneligibleGetPointsTextId, "You're in!");
                    widget.AddField(IneligibleToJoinTextId, string.Empty);
                    widget.AddField(IneligibleGetPointsTrophyIconId, false);
                    widget.AddField(IneligiblePointsShadowId, false);
                }
                else
                {
                    AddPointsNeeded(widget, step.EligibilityThreshold - step.Points?.Current);
                }

                widget.AddField(IneligiblePointsTextId, GetPointsText(widget, step.Points));

                // Without the points before the match, the bar starts in the middle.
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
        widget.AddField(WidgetStateId, state);
        widget.AddField(TournamentLockedCardId, isLockShown);
        widget.AddField(TournamentIneligibleCardId, state is TournamentWidgetState.NotEligible or TournamentWidgetState.JustQualified);
        widget.AddField(TournamentProgressCardId, state == TournamentWidgetState.InTournament);
        widget.AddField(TournamentClaimCardId, state == TournamentWidgetState.OldClaim);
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
        AddNumber(widget, PreviousTournamentPointsId, previous);
        AddNumber(widget, CurrentTournamentPointsId, points?.Current ?? previous);
    }

    private static void AddOutsideReward(WidgetData widget, int threshold)
    {
        if (threshold != 0)
        {
            widget.AddField(RewardsThresholdId, threshold);
            widget.AddField(ProgressOutsideRewardContainerId, true);
            widget.AddField(ProgressOutsideRewardTextObjectId, true);
            widget.AddField(ProgressOutsideRewardTextId, OutsideRewardText.Format(threshold));
        }
    }

    private static void AddPointsNeeded(WidgetData widget, int? points)
    {
        widget.AddField(IneligibleGetPointsTextId, $"Get {(points < 0 ? 0 : points)}");
        widget.AddField(IneligibleGetPointsTrophyIconId, true);
    }

    private static string GetPointsText(WidgetData widget, Points? points) =>
        points is { Current: { } now, Previous: { } before } && now != before ? $"+ {now - before}" : DisablePointsGainedAnimation(widget);

    /// <summary>Where nothing was gained, nothing flies.</summary>
    private static string DisablePointsGainedAnimation(WidgetData widget)
    {
        foreach (var icon in new[] { IneligibleTrophyIconId, IneligibleBiggerTrophyIconId, ProgressTrophyImgId, ProgressBiggerTrophyImgId })
        {
            widget.AddField(icon, false);
        }

        return string.Empty;
    }
}
