using Client.Core;
using Client.Features.Athletes;
using Client.Features.Lobby.LineUp;
using Client.Platform.Analytics;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens.Loading;
using Client.Ui.Screens.Locks;

namespace Client.Features.Ballers;

/// <summary>An athlete's way into the team: whose place it would be, and what is seen and heard when it is taken.</summary>
internal sealed class BallerAssignment(BaseClient client, BallersCollectionModule collection, BallerScreenControl screen)
    : ClientPart(client)
{
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IInputLockModule _inputLock = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;

    /// <summary>Does nothing for an athlete who plays already.</summary>
    public void ShowReplaceAthletePopup()
    {
        if (screen.Baller.AvailableAthlete is not { Assign.Cta: [{ Signiature: var signature }, ..] } offer)
        {
            return;
        }

        var newcomer = CardOf(screen.Baller.Athlete);
        collection.Broadcaster.Broadcast(new ShowReplacePopupEvent(
            CardOf(offer.Athlete),
            new LineUpSwapAthleteData(newcomer, SwapSignature: null, AssignSignature: signature),
            Available: [],
            CurrentInfoClicked: null,
            SelectedInfoClicked: null,
            ShowInfoButtons: false));
        _analytics.Track(new LineupAssignRequestAnalyticEvent(newcomer.Name, $"{newcomer.RoleType}", newcomer.Lvl));
    }

    /// <returns>Whether the athlete plays for the team now.</returns>
    public async Task<bool> AssignAthleteToLineup(string signature)
    {
        // Until it has been seen: it is about the athlete on the screen.
        using var input = _inputLock.Take();
        var newcomer = screen.Baller.Athlete;
        if (screen.Baller.AvailableAthlete?.Athlete is not { } dismissed
            || !await _loading.During(ShowLoadingScreenEvent.Unknown, ShowLoadingScreenEvent.Unknown, Assign))
        {
            return false;
        }

        var isSeen = screen.Show(seen => new AthleteAssignedEvent(AssignedAthleteData: null, seen));
        _renderer.Say(newcomer.TemplateId, habits => habits.AssignedToLineupSoundBuckets);
        await isSeen;
        Confirm(newcomer, dismissed);
        return true;

        async Task<bool> Assign()
        {
            if (!(await _server.Send(new ServerRequest(new AssignToLineupPayloadData(signature)))).IsSuccess
                && !await screen.LookUp(newcomer.TemplateId, baller => baller.AvailableAthlete is null))
            {
                return false;
            }

            screen.MarkAssigned();
            collection.CloseReplaceAthletePopup();
            return true;
        }
    }

    private void Confirm(Athlete newcomer, Athlete dismissed)
    {
        var (assigned, left) = (CardOf(newcomer), CardOf(dismissed));
        _analytics.Track(new LineupAssignConfirmAnalyticEvent(
            assigned.Name, newcomer.Level, $"{assigned.RoleType}", left.Name, left.Lvl, $"{left.RoleType}"));
    }

    private BallerLineUpCardViewData CardOf(Athlete athlete)
    {
        var owned = _athletes.GetAthleteData(athlete.Id);
        return new BallerLineUpCardViewData(owned?.Role ?? default, RoleIndex: 0, owned);
    }
}
