using Client.Core;
using Client.Core.Flows;
using Client.Features.Lobby.Settings;
using Client.Features.Lobby.TeamVsTeam;
using Client.Features.Missions.Leagues;
using Client.Features.Rewards.PersonalOffer;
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

namespace Client.Features.Lobby;

/// <summary>From another screen back to the lobby.</summary>
public abstract class ToLobbyFlow : ScreenFlow
{
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    /// <param name="client">The root object.</param>
    /// <param name="source">The screen that is left, for analytics.</param>
    /// <param name="close">Takes it away.</param>
    protected ToLobbyFlow(BaseClient client, string source, Action close)
        : base(client, source, "lobby")
    {
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CreateLobby);
        AddNext(close);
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
        AddNeeded(_lobby.GetLobbyScene);
        AddNext(_leagues.GetRankStatus);
        AddNext(() =>
        {
            var playerId = _session.GetPlayerID();
            _crashReporter.SetUserId(playerId);
            _attribution.SetUserID(playerId);
            _analytics.SetUserID(playerId);
        });
        AddNext(_lobby.CreateLobby);
    }
}

/// <summary>From a play button into a match.</summary>
public abstract class PlayFlow(BaseClient client) : SequenceFlow(client)
{
    [Neighbour] private readonly IMatchSequenceModule _matches = null!;
    [Neighbour] protected readonly IFlowFactory _flows = null!;
    [Neighbour] private readonly ITeamVsTeamModule _versus = null!;
    [Neighbour] private readonly IPersonalOfferModule _offers = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly IFadeModule _fade = null!;
    private StartMatchResult _result;
    private bool _allowTutorial;

    /// <summary>Whoever is already on the way to another room does not get a match behind it.</summary>
    public override Task ExecuteAsync() => _loading.IsUnderWay ? Task.CompletedTask : base.ExecuteAsync();

    protected void AddMatch(string signature, bool isPracticeMatch, bool allowTutorial)
    {
        _allowTutorial = allowTutorial;

        // Whoever plays no longer wants to go where there was no way before.
        AddNext(() => _errors.HideErrorPopUp(ServerErrors.NoInternetConnection));
        AddNext(async () => _result = await _matches.CreateNewMatch(signature, isPracticeMatch));
        AddNext(HandleStartMatch);
    }

    /// <summary>What comes instead of a match that the player cannot pay for.</summary>
    protected virtual Task OfferEnergy() => _offers.CreatePersonalOffer();

    private async Task HandleStartMatch()
    {
        if (_result == StartMatchResult.NotEnoughEnergy)
        {
            await OfferEnergy();
        }
        else if (_result == StartMatchResult.Success)
        {
            await _fade.Cover();
            try
            {
                await _versus.Initialize();
            }
            finally
            {
                _fade.Reveal();
            }

            _versus.ShowMatchmakingLoadingScreen(withSounds: true);
            await _flows.Create<StartMatchFlow>(_allowTutorial).ExecuteAsync();
        }
        else
        {
            _errors.ShowErrorPopUp(ServerErrors.MatchRefused).Forget();
        }
    }
}

public sealed class LobbyPlayFlow : PlayFlow
{
    public LobbyPlayFlow(BaseClient client, string signature, bool isPracticeMatch)
        : base(client) => AddMatch(signature, isPracticeMatch, allowTutorial: false);
}

/// <summary>From the screen after a match into the next one. Whoever has no energy left finds the offer in the lobby.</summary>
public sealed class MatchSummaryPlayAgainFlow : PlayFlow
{
    [Neighbour] private readonly IMatchModule _finished = null!;

    public MatchSummaryPlayAgainFlow(BaseClient client, string signature, bool isPracticeMatch)
        : base(client)
    {
        // The next match takes the place of what is still to be told of this one.
        AddNext(_finished.ReportFinishedMatch);
        AddMatch(signature, isPracticeMatch, allowTutorial: true);
    }

    protected override Task OfferEnergy() => _flows.Create<ReturnToLobbyFlow>().ExecuteAsync();
}

/// <summary>From the end of a match back to the lobby.</summary>
public class BackToLobbyFlow : ScreenFlow
{
    [Neighbour] protected readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ILeaguesModule _leagues = null!;
    [Neighbour] private readonly ISettingsModule _settings = null!;
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly ITeamVsTeamModule _versus = null!;

    public BackToLobbyFlow(BaseClient client)
        : base(client, "match", "lobby")
    {
        AddNext(_leagues.GetRankStatus);
        AddParallel(_lobby.GetLobbyScene);
        AddNext(_field.Destroy);
        AddNext(() => _versus.HideTeamVsTeamScreen(isImmediate: true));
        AddNext(_lobby.CreateLobby);
        AddNext(() => _settings.AllowButtonToShow(canShow: true));
    }
}

/// <summary>The same for whoever could not pay for the next match. What was offered instead is the first thing that the lobby shows.</summary>
public sealed class ReturnToLobbyFlow(BaseClient client) : BackToLobbyFlow(client);

/// <summary>The same for a lesson that goes on in the lobby. Whoever is there already stays.</summary>
public sealed class ManagedTeamTutorialOpenLobbyFlow(BaseClient client) : BackToLobbyFlow(client)
{
    public override Task ExecuteAsync() => _lobby.IsInLobby ? Task.CompletedTask : base.ExecuteAsync();
}
