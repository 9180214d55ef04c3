using Client.Core;
using Client.Features.Leagues;
using Client.Features.Summary.Widgets;
using Client.Ui.Widgets;
using Scene.Objects;

namespace Client.Features.Summary;

/// <summary>What a match has moved, one thing after the other: the rank first, then the cards from left to right.</summary>
internal sealed class SummarySequence(BaseClient client, GBMatchSummaryScreen screen)
{
    private readonly TaskCompletionSource _hurry = new();
    private readonly IMatchSummaryController _listeners = client.Controllers.Get<IMatchSummaryController>();
    private readonly IFlexibleFrameService _widgets = client.Services.Get<IFlexibleFrameService>();
    private MatchSummaryLeagueProgressionWidget? _rank;

    /// <summary>A widget that cannot be made is left out; everything else is shown without it.</summary>
    public async Task Load(SummaryWidgets summary)
    {
        if (summary.RankProgression is { } rank)
        {
            _rank = await _widgets.LoadWidget<MatchSummaryLeagueProgressionWidget>(
                screen.RankProgressionWidgetHolder, rank, stretchToPlaceholder: false);
            _rank?.LeagueName = client.GetRecord<LeaguesData>().LeagueName;
        }
    }

    public async Task Play(float lastResortDelay)
    {
        await OrHurry(screen.Enter(lastResortDelay));
        if (_rank is not null)
        {
            await OrHurry(_rank.StartActivateAnimation());
            await client.Attempt(() => CelebrateRankUp(_rank));
        }

        if (!screen.IsAlive())
        {
            return;
        }

        screen.ShowPlayAgainButton();
        _listeners.OnMatchSummaryProgressionFinished();
        _listeners.OnMatchSummaryActivationsFinished();
    }

    /// <summary>From now on nothing waits for what came before it.</summary>
    public void Hurry() => _hurry.TrySetResult();

    private async Task OrHurry(Task presentation) => await Task.WhenAny(presentation, _hurry.Task);

    private async Task CelebrateRankUp(MatchSummaryLeagueProgressionWidget rank)
    {
        if (!rank.Progress.IsRankUp || !screen.IsAlive())
        {
            return;
        }

        _listeners.OnMatchSummaryRankUpStarted();
        var leagues = client.Modules.Get<ILeaguesModule>();
        await leagues.PlayRankUp(rank.Progress.Current.Rank + 1, rank.Progress.Current.League);
        if (rank.Progress.IsLeagueUp)
        {
            await leagues.PlayLeagueUp(rank.Progress.Current.League);
        }
    }
}
