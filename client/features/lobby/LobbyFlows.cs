using Client.Core;
using Client.Core.Flows;
using Client.Features.Lobby.Settings;
using Client.Features.Lobby.TeamVsTeam;
using Client.Features.Missions.Leagues;
using Client.Features.Rewards.PersonalOffer;
using Client.Features.Summary;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Field;
using Client.Match.Sequence;
using Client.Platform;
using Client.Platform.Analytics;
using Client.Server;
using Client.Ui.Screens;
using Client.Ui.Screens.Errors;
using Client.Ui.Screens.Fade;
using Client.Ui.Screens.Loading;
using Client.Ui.Screens.Locks;

namespace Client.Features.Lobby;

/// <summary>From another screen back to the lobby.</summary>
/// <typeparam name="TScreen">The module of the screen that is left.</typeparam>
public abstract class ToLobbyFlow<TScreen> : ScreenFlow
    where TScreen : class
{
    [Neighbour] private readonly TScreen _screen = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    /// <param name="client">The root object.</param>
    /// <param name="source">What analytics calls that screen.</param>
    /// <param name="close">Takes it away.</param>
    protected ToLobbyFlow(BaseClient client, string source, Action<TScreen> close)
        : base(client, source, "lobby")
    {
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CreateLobby);
        AddNext(() => close(_screen));
    }
}

/// <summary>Builds the lobby anew: for another player than before, or with what was bought in it.</summary>
public sealed class ReloadLobbyFlow : ScreenFlow
{
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ILeaguesModule _leagues = null!;
    [Neighbour] private readonly ISessionModule _session = null!;
    [Neighbour] private readonly IFirebaseCrashlyticsService _crashReporter = null!;
    [Neighbour] private readonly ISingularService _attribution = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;

    public ReloadLobbyFlow(BaseClient client)
        : base(client, "lobby_reload", "lobby", LoadingScreenType.Lobby)
    {
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CloseLobby);
        AddNext(_leagues.GetRankStatus);
        AddNext(() => _crashReporter.SetUserId(_session.GetPlayerID()));
        AddNext(() => _attribution.SetUserID(_session.GetPlayerID()));
        AddNext(() => _analytics.SetUserID(_session.GetPlayerID()));
        AddNext(_lobby.CreateLobby);
    }
}

/// <summary>From a play button into a match.</summary>
public abstract class PlayFlow(BaseClient client) : SequenceFlow(client)
{
    [Neighbour] protected readonly IMatchSequenceModule _sequence = null!;
    [Neighbour] protected readonly IFlowFactory _flows = null!;
    [Neighbour] protected readonly IInputLockModule _inputLock = null!;
    [Neighbour] protected readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly ITeamVsTeamModule _versus = null!;
    [Neighbour] private readonly IFadeModule _fade = null!;

    /// <summary>A line brings the screen on which a rival is looked for.</summary>
    protected async Task ShowMatchmaking()
    {
        using (await _fade.Cover())
        {
            await _versus.Initialize();
        }

        _versus.ShowMatchmakingLoadingScreen(withSounds: true);
        await _fade.WaitForReveal();
    }
}

/// <summary>From the lobby into a match. Without enough energy, the player is offered some and stays in the lobby.</summary>
public sealed class LobbyPlayFlow : PlayFlow
{
    [Neighbour] private readonly IPersonalOfferModule _offers = null!;
    private StartMatchResult _result;

    public LobbyPlayFlow(BaseClient client, string signature, bool isPracticeMatch)
        : base(client)
    {
        AddNext(async () => _result = await _sequence.CreateNewMatch(signature, isPracticeMatch));
        AddNext(HandleStartMatch);
    }

    public override async Task ExecuteAsync()
    {
        try
        {
            await base.ExecuteAsync();
        }
        finally
        {
            // Also after a failure: with a lock that stays on, nothing could be pressed any more.
            _inputLock.SetLock(isLocked: false);
        }
    }

    private async Task HandleStartMatch()
    {
        if (_result == StartMatchResult.NotEnoughEnergy)
        {
            await _offers.CreatePersonalOffer();
        }
        else if (_result == StartMatchResult.Success)
        {
            await ShowMatchmaking();
            await _flows.Create<StartMatchFlow>(/* allowTutorial: */ false).ExecuteAsync();
        }
        else
        {
            _errors.ShowErrorPopUp(ServerErrors.MatchRefused).Forget();
        }
    }
}

/// <summary>From the screen after a match into the next one. Without enough energy, the way leads to the offer in the lobby.</summary>
public sealed class MatchSummaryPlayAgainFlow : PlayFlow
{
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;
    private StartMatchResult _result;

    public MatchSummaryPlayAgainFlow(BaseClient client, string signature, bool isPracticeMatch)
        : base(client)
    {
        AddFallback(new Fallback(client));
        AddNext(ShowMatchmaking);

        // The next match takes the place of what is still to be told of this one.
        AddNext(_match.ReportFinishedMatch);
        AddNext(async () =>
        {
            using var input = _inputLock.Take();
            _result = await _sequence.CreateNewMatch(signature, isPracticeMatch);
            _summary.CloseMatchSummary();
        });
        AddNext(HandleStartMatch);
    }

    private void HandleStartMatch()
    {
        if (_result == StartMatchResult.NotEnoughEnergy)
        {
            _flows.Create<ReturnToLobbyFlow>().Execute();
        }
        else if (_result == StartMatchResult.Success)
        {
            _flows.Create<StartMatchFlow>(/* allowTutorial: */ true).Execute();
        }
        else
        {
            // The fallback takes away the screen that still looks for a rival.
            _errors.ShowErrorPopUp(ServerErrors.MatchRefused).Forget();
            throw new FlowCanceledException($"There is no next match: {_result}.");
        }
    }

    /// <summary>Out of the search for a rival into a lobby that works.</summary>
    public sealed class Fallback : LobbyAfterMatchFlow
    {
        [Neighbour] private readonly IFieldModule _field = null!;
        [Neighbour] private readonly IMatchSummaryModule _summary = null!;

        public Fallback(BaseClient client)
            : base(client)
        {
            AddNext(_lobby.GetLobbyScene);
            AddNext(_field.Destroy);
            AddNext(_summary.CloseMatchSummary);
            AddLobby(offersMore: true);
        }
    }
}

/// <summary>To the lobby from the versus screen, which covers the way.</summary>
public abstract class LobbyAfterMatchFlow(BaseClient client) : SequenceFlow(client)
{
    [Neighbour] protected readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ITeamVsTeamModule _versus = null!;
    [Neighbour] private readonly IPersonalOfferModule _offers = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly ISettingsModule _settings = null!;
    [Neighbour] private readonly IFadeModule _fade = null!;

    /// <param name="offersMore">Whether the lobby begins with the offers of the server, such as more energy.</param>
    protected void AddLobby(bool offersMore)
    {
        AddNext(_lobby.CreateLobby);
        AddNext(() => _versus.HideTeamVsTeamScreen(isImmediate: true));
        if (offersMore)
        {
            AddNext(_offers.CreatePersonalOffer);
        }

        AddNext(_loading.HideLoading);
        AddNext(() => _settings.SetSettingsButtonVisibility(isVisible: true));
    }

    /// <summary>A line brings the lobby.</summary>
    public override async Task ExecuteAsync()
    {
        using var oldPicture = await _fade.Cover();
        await base.ExecuteAsync();
    }
}

/// <summary>To the lobby, when there is not enough energy for the next match.</summary>
public sealed class ReturnToLobbyFlow : LobbyAfterMatchFlow
{
    [Neighbour] private readonly IFieldModule _field = null!;

    public ReturnToLobbyFlow(BaseClient client)
        : base(client)
    {
        AddNext(_lobby.GetLobbyScene);
        AddNext(_field.Destroy);
        AddLobby(offersMore: true);
    }
}

/// <summary>From the end of a match back to the lobby.</summary>
public sealed class BackToLobbyFlow : ScreenFlow
{
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly ITeamVsTeamModule _versus = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;
    [Neighbour] private readonly ILeaguesModule _leagues = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ISettingsModule _settings = null!;

    public BackToLobbyFlow(BaseClient client)
        : base(client, "match", "lobby")
    {
        AddNext(_field.Destroy);
        AddNext(() => _versus.HideTeamVsTeamScreen(isImmediate: true));
        AddNext(_summary.CloseMatchSummary);
        AddNext(() => _leagues.GetRankStatus().Forget());
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CreateLobby);
        AddNext(() => _settings.AllowButtonToShow(canShow: true));
    }
}

/// <summary>The same for a lesson that goes on in the lobby. Does nothing when the lobby is open already.</summary>
public sealed class ManagedTeamTutorialOpenLobbyFlow : ScreenFlow
{
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ITeamVsTeamModule _versus = null!;
    [Neighbour] private readonly ILeaguesModule _leagues = null!;

    public ManagedTeamTutorialOpenLobbyFlow(BaseClient client)
        : base(client, "match", "lobby")
    {
        AddNext(() => _versus.HideTeamVsTeamScreen(isImmediate: true));
        AddNext(() => _leagues.GetRankStatus().Forget());
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CreateLobby);
    }

    public override Task ExecuteAsync() => _lobby.IsInLobby ? Task.CompletedTask : base.ExecuteAsync();
}
