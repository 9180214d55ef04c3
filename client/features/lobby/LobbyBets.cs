using Client.Core;
using Client.Core.Flows;
using Client.Core.Tools;
using Client.Server;
using Client.Ui.Screens.Errors;
using Client.Ui.Screens.Locks;

namespace Client.Features.Lobby;

/// <summary>What the lobby's play button is for: one of the bets, and the way into its match.</summary>
internal sealed class LobbyBets(BaseClient client, Broadcaster lobby) : ClientPart(client)
{
    private readonly LobbyData _data = client.GetRecord<LobbyData>();
    private readonly LobbyComponentData _components = client.GetRecord<LobbyComponentData>();
    private readonly BetChoice _choice = new(client.GetRecord<LobbyData>());
    private readonly BetAnnouncer _announcer = new(client);
    [Neighbour] private readonly IInputLockModule _inputLock = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    private readonly OneAtATime _start = new();

    public bool IsMatchStarting => _start.IsBusy;

    private int CurrentEnergy => _components.Components.OfType<IBalance>().FirstOrDefault()?.Energy?.Amount ?? 0;

    /// <summary>What has come back by itself.</summary>
    private int CurrentFreeEnergy => _components.GetComponentData<FreeEnergyComponentData>()?.Amount ?? 0;

    /// <summary>Energy may have come or gone.</summary>
    public void Renew() => _choice.Renew(CurrentEnergy);

    public void UpdateBetVisuals(bool showBetPopup)
    {
        _announcer.MarkAsSeen(_choice.Selected);
        if (_choice.Selected.Type == BetType.PracticeMatch && _choice.SkipsPractice(CurrentEnergy))
        {
            _choice.PassBy();
            UpdateBetVisuals(showBetPopup);
            return;
        }

        BetAnnouncer.Announce(lobby, _choice.Selected, _data.Bets, showBetPopup, IsTryingToPlayTheCheapestForFree());
        lobby.Broadcast(new FreeGamesTicketsVisibilityEvent(_choice.IsCheapestSelected));
    }

    public void ChangeBet(bool showPopup)
    {
        _choice.StepOn();
        UpdateBetVisuals(showPopup);
    }

    public void JumpToHighestBetField()
    {
        if (_choice.GetHighestBet() is { } highest)
        {
            _choice.Choose(highest);
            UpdateBetVisuals(showBetPopup: false);
        }
    }

    public void Play(string signature)
    {
        if (_data.Bets.FirstOrDefault(bet => bet.Cta is [{ Signiature: var own }, ..] && own == signature) is { } bet)
        {
            _choice.Choose(bet);
            UpdateBetVisuals(showBetPopup: false);

            // Also practice, at which the play button does not stop.
            StartMatch(bet.Type == BetType.PracticeMatch, signature).Forget();
        }
    }

    public Task PlaySelectedBet()
    {
        // Playing it makes it the choice of the player, which stays when they have to buy energy first.
        _choice.Confirm();
        return _choice.Selected is { Cta: [{ Signiature: var signature }, ..] } bet
            ? StartMatch(bet.Type == BetType.PracticeMatch, signature)
            : Task.CompletedTask;
    }

    /// <summary>While one is starting, no other does.</summary>
    public Task StartMatch(bool isPractice, string signature) => _start.Run(async () =>
    {
        _inputLock.SetLock(isLocked: true);

        // It may still tell why another screen did not open; the player has gone on from there.
        _errors.HideErrorPopUp(ServerErrors.NoInternetConnection);
        lobby.Broadcast(new HideSideBarEvent());
        try
        {
            await _flows.Create<LobbyPlayFlow>(signature, isPractice).ExecuteAsync();
        }
        finally
        {
            // If there is no match, the lobby is used on. Otherwise it has gone and hears nothing.
            lobby.Broadcast(new ShowSideBarEvent());
        }
    });

    /// <summary>How many matches some energy pays for; -1 when there is none to pay for.</summary>
    public int GetFreeTicketsAmountFromEnergy(int energyAmount) => _choice.GetCheapestBet(ignorePracticeMatch: true) switch
    {
        null => -1,
        { Energy: 0 } => 0,
        var cheapest => energyAmount / cheapest.Energy,
    };

    public void PlayNewBets()
    {
        var news = _data.Bets.Where(bet => bet.IsNew).ToArray();
        if (news.Length == 0)
        {
            return;
        }

        foreach (var bet in news)
        {
            bet.IsNew = false;
        }

        lobby.Broadcast(new ShowNewBetsEvent([.. news.Select(bet => new NewBetViewData(bet))]));
        _announcer.MarkAsSeen("bet_prompt", news);
    }

    /// <summary>Free energy pays for the cheapest match alone.</summary>
    private bool IsTryingToPlayTheCheapestForFree() => _choice.IsCheapestSelected && CurrentFreeEnergy >= _choice.Selected.Energy;
}
