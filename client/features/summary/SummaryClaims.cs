using Client.Core;
using Client.Core.Tools;
using Client.Features.Ballers.Unlock;
using Client.Features.Rewards;
using Client.Features.Summary.Widgets;
using Client.Match.Bridge;
using Client.Match.Tutorial;
using Client.Platform.Analytics;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens.Errors;
using Scene.Objects;

namespace Client.Features.Summary;

/// <summary>
/// The prizes on the cards. Each press takes one; then the next one has its turn, wherever it waits, and at last the next match.
/// </summary>
internal sealed class SummaryClaims(
    BaseClient client, Broadcaster screen, SummaryUpgrades upgrades, Func<Func<Task>, Task> blockInputDuring)
{
    private readonly IRewardsModule _rewards = client.Modules.Get<IRewardsModule>();
    private readonly IBallerUnlockModule _unlocks = client.Modules.Get<IBallerUnlockModule>();
    private readonly IMatchSummaryController _listeners = client.Controllers.Get<IMatchSummaryController>();
    private readonly OneAtATime _claims = new();

    public void Setup(
        MatchSummarySkillzPackWidget? skillzPack,
        MatchSummaryDrillzWidget? drillz,
        MatchSummaryQuestsWidget? quests,
        MatchSummaryTournamentWidget? tournament)
    {
        drillz?.SetClaimCallback((signature, localPlacementId) =>
            TakePrize(drillz, () => OnDrillzWidgetClaim(drillz, signature, localPlacementId)).Forget());
        quests?.SetClaimCallback((signature, localPlacementId) =>
            TakePrize(quests, () => Claim(quests, signature, localPlacementId, () => ShowMissionClaimed(quests))).Forget());
        tournament?.OnClaimCallback += (signature, localPlacementId, goOn) =>
            TakePrize(tournament, () => Claim(tournament, signature, localPlacementId, () => TournamentRewardsClaimOnComplete(goOn))).Forget();
        skillzPack?.OnClaimCallback += (signature, goOn) =>
            TakePrize(skillzPack, () => ClaimSkillzPack(skillzPack, signature, goOn)).Forget();
        foreach (var widget in new ClaimWidget?[] { skillzPack, drillz, quests, tournament })
        {
            widget?.ClaimOffered += () => screen.Broadcast(new PrizeOfferedEvent());
        }

        skillzPack?.OnClaimAnimationFinishedCallback += () =>
        {
            _listeners.OnSkillClaimCompleted();
            if (drillz is not null)
            {
                TrackLesson(32, "close popup");
            }
        };
    }

    /// <param name="widget">Offers the prize.</param>
    /// <param name="claim">Takes it, and answers whether the player has it.</param>
    private Task TakePrize(ClaimWidget widget, Func<Task<bool>> claim) => _claims.Run(async () =>
    {
        var isTaken = await claim();
        if (!widget.IsAlive())
        {
            return;
        }

        widget.OfferAgain();
        if (isTaken || client.Modules.Get<IErrorUIModule>().IsUp(ServerErrors.NoInternetConnection))
        {
            screen.Broadcast(new NextPrizeEvent(widget));
        }
        else
        {
            // What is refused for good holds nobody up.
            screen.Broadcast(new PrizeRefusedEvent());
        }
    });

    /// <param name="widget">Offers the prize.</param>
    /// <param name="signature">Tells the server which one.</param>
    /// <param name="localPlacementId">Where on the screen it is shown; full packs have one of their own.</param>
    /// <param name="goOn">What follows when the player has seen it.</param>
    private async Task<bool> Claim(ClaimWidget widget, string signature, string? localPlacementId, Func<Task> goOn)
    {
        var followUp = Task.CompletedTask;
        var isClaimed = await _rewards.ClaimRewards(new RewardsClaimSettings(signature)
        {
            LocalPlacementId = localPlacementId,
            RewardOrigin = "packs_lane",
            CustomClaimData = new ClaimMatchSummaryRewardsPayloadData(signature),
            OnComplete = () => followUp = widget.IsAlive() ? client.Attempt(goOn) : Task.CompletedTask,
        });
        await followUp;
        return isClaimed;
    }

    private async Task<bool> OnDrillzWidgetClaim(MatchSummaryDrillzWidget drillz, string signature, string localPlacementId)
    {
        _listeners.OnMatchSummaryDrillzClaimStarted();
        var isClaimed = await Claim(
            drillz, signature, localPlacementId, () => ShowMissionClaimed(drillz, _listeners.OnMatchSummaryDrillzClaimed));
        if (!isClaimed)
        {
            _listeners.OnMatchSummaryDrillzClaimed();
        }

        return isClaimed;
    }

    /// <summary>First what it has done for athletes whom the player has, and then for the next one.</summary>
    private Task ShowMissionClaimed(MissionsWidget missions, Action? claimed = null) => blockInputDuring(async () =>
    {
        missions.OnAfterClaim();
        claimed?.Invoke();
        await client.Attempt(upgrades.ShowUpgradeableAthletesWidget);
        await _unlocks.ShowProgression();
    });

    private async Task TournamentRewardsClaimOnComplete(Action goOn)
    {
        await client.Attempt(_unlocks.ShowProgression);
        goOn();
    }

    private Task<bool> ClaimSkillzPack(MatchSummarySkillzPackWidget skillzPack, string signature, Action goOn)
    {
        _listeners.OnSkillClaimRequested();
        TrackLesson(31, "claim skill pack");
        return Claim(skillzPack, signature, localPlacementId: null, () =>
        {
            goOn();
            upgrades.ShowUpgradeableAthletesWidget().Forget();
            return Task.CompletedTask;
        });
    }

    /// <summary>How far new players get with the first pack that they open.</summary>
    private void TrackLesson(int step, string name)
    {
        const int MatchOfFirstPack = 5;

        var match = client.Modules.Get<IMatchModule>();
        if (match.MatchesPlayedIncludingActive == MatchOfFirstPack
            && client.Modules.Get<ITutorialIdModule>().HasTutorialToPlay(TagType.Summary))
        {
            client.Services.Get<IAnalyticsService>().Track(new FtueAnalyticEvent(match.MatchId, MatchOfFirstPack, step, name));
        }
    }
}
