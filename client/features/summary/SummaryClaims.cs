using Client.Core;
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

/// <summary>The prizes on the cards. Each press takes one, and then its card offers the next.</summary>
internal sealed class SummaryClaims(BaseClient client, SummaryUpgrades upgrades, Func<Func<Task>, Task> blockInputDuring)
    : ClientPart(client)
{
    [Neighbour] private readonly IRewardsModule _rewards = null!;
    [Neighbour] private readonly IBallerUnlockModule _unlocks = null!;
    [Neighbour] private readonly IMatchSummaryController _listeners = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly ITutorialIdModule _tutorials = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;

    /// <summary>The player has seen a prize, or was refused it.</summary>
    public event Action<FocusWayOnEvent>? Ended;

    /// <summary>Whether a prize lies over the summary, or is on its way.</summary>
    public bool IsPresenting { get; private set; }

    public void Setup(MatchSummarySkillzPackWidget? skillzPack, MatchSummaryDrillzWidget? drillz, MatchSummaryTournamentWidget? tournament)
    {
        drillz?.SetClaimCallback((signature, localPlacementId) => OnDrillzWidgetClaim(drillz, signature, localPlacementId).Forget());
        tournament?.OnClaimCallback += (signature, localPlacementId, goOn) =>
            Claim(tournament, signature, localPlacementId, () => TournamentRewardsClaimOnComplete(goOn)).Forget();
        skillzPack?.OnClaimCallback += (signature, goOn) => ClaimSkillzPack(skillzPack, signature, goOn).Forget();
        if (drillz is not null)
        {
            skillzPack?.OnClaimAnimationFinishedCallback += () =>
            {
                _listeners.OnSkillClaimCompleted();
                TrackLesson(32, "close popup");
            };
        }
    }

    /// <param name="widget">Offers the prize.</param>
    /// <param name="signature">Tells the server which one.</param>
    /// <param name="localPlacementId">Where on the screen it is shown; full packs have one of their own.</param>
    /// <param name="goOn">What follows when the player has seen it.</param>
    private async Task Claim(ClaimWidget widget, string signature, string? localPlacementId, Func<Task> goOn)
    {
        IsPresenting = true;
        var isClaimed = await _rewards.ClaimRewards(new RewardsClaimSettings(signature)
        {
            LocalPlacementId = localPlacementId,
            RewardOrigin = "packs_lane",
            CustomClaimData = new ClaimMatchSummaryRewardsPayloadData(signature),
            OnComplete = () => GoOn().Forget(),
        });
        if (!isClaimed && widget.IsAlive())
        {
            // After a refusal by the server, the summary goes on. Without a connection, the next press takes the prize.
            widget.OfferAgain();
            End(isRefused: !_errors.IsUp(ServerErrors.NoInternetConnection));
        }

        async Task GoOn()
        {
            if (widget.IsAlive())
            {
                await _client.Attempt(goOn);
            }

            End(isRefused: false);
        }

        void End(bool isRefused)
        {
            IsPresenting = false;
            if (widget.IsAlive())
            {
                Ended?.Invoke(new FocusWayOnEvent(widget, isRefused));
            }
        }
    }

    private async Task OnDrillzWidgetClaim(MatchSummaryDrillzWidget drillz, string signature, string localPlacementId)
    {
        _listeners.OnMatchSummaryDrillzClaimStarted();
        await Claim(drillz, signature, localPlacementId, () => ShowDrillsWidgetClaimRewards(drillz));
        _listeners.OnMatchSummaryDrillzClaimed();
    }

    /// <summary>First what it has done for athletes whom the player has, and then for the next one.</summary>
    private Task ShowDrillsWidgetClaimRewards(MatchSummaryDrillzWidget drillz) => blockInputDuring(async () =>
    {
        drillz.OnAfterClaim();
        await _client.Attempt(upgrades.ShowUpgradeableAthletesWidget);
        await _unlocks.ShowProgression();
    });

    private async Task TournamentRewardsClaimOnComplete(Action goOn)
    {
        await _client.Attempt(_unlocks.ShowProgression);
        goOn();
    }

    private Task ClaimSkillzPack(MatchSummarySkillzPackWidget skillzPack, string signature, Action goOn)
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

        if (_match.MatchesPlayedIncludingActive == MatchOfFirstPack && _tutorials.HasTutorialToPlay(TagType.Summary))
        {
            _analytics.Track(new FtueAnalyticEvent(_match.MatchId, MatchOfFirstPack, step, name));
        }
    }
}
