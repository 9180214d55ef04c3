/*
 * Asks the server for an active match and lets the answer, kept in _getActiveMatchResult, choose
 * the way on. With MatchInProgress the first lesson or the recovery flow runs and the two lobby
 * steps do nothing; with any other result it is the other way round. The steps share that field,
 * so the fetch comes first, and the cancelled tags, which may refresh it, come before the choice.
 */
using Client.Core;
using Client.Core.Flows;
using Client.Features.Lobby.Settings;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Tutorial;
using Client.Server;
using Client.Ui.Screens.Loading;

namespace Client.Start;

/// <summary>Begins the first lesson, takes up a match that was under way when the program ended, or opens the lobby.</summary>
public sealed class LaunchGameStepFlow : SequenceFlow
{
    [Neighbour] private readonly ISessionModule _session = null!;
    [Neighbour] private readonly IMatchServerModule _serverModule = null!;
    [Neighbour] private readonly ITutorialIdModule _tutorialIdModule = null!;
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly ISettingsModule _settings = null!;
    /// <summary>
    /// Assigned only once the await has succeeded: a fetch that throws leaves the earlier value, at
    /// first the type's default.
    /// </summary>
    private GetActiveMatchResult _getActiveMatchResult;

    public LaunchGameStepFlow(BaseClient client)
        : base(client)
    {
        AddNext(GetActiveMatch);
        AddNext(HandleCancelledTags);
        AddNext(RecoverMatch, "Recover existing match");
        AddNext(OpenLobby, "Open lobby");
        AddNext(ShowSettingsButton);
    }

    /// <summary>A match that cannot be fetched now waits for the next start.</summary>
    private async Task GetActiveMatch() =>
        _getActiveMatchResult = await _serverModule.GetActiveMatch(_session.GetPlayerID() ?? string.Empty);

    private async Task HandleCancelledTags()
    {
        // On true the match is asked for again, so that the later steps do not decide on an answer
        // from before the tags were processed.
        if (await _tutorialIdModule.ProcessCanceledTags())
        {
            await GetActiveMatch();
        }
    }

    private async Task RecoverMatch()
    {
        if (_getActiveMatchResult != GetActiveMatchResult.MatchInProgress)
        {
            return;
        }

        // It goes while what follows is made.
        _loading.HideLoading().Forget();
        // The lesson needs both: a match tutorial still to play, and a count of 1, which includes
        // the active match itself. With a count of 2 the match is recovered, even if a tutorial is
        // left.
        await (_tutorialIdModule.HasTutorialToPlay(TagType.Match) && _match.MatchesPlayedIncludingActive == 1
            ? _flows.Create<FirstLessonFlow>().ExecuteAsync()
            : _flows.Create<RecoverMatchFlow>().ExecuteAsync());
    }

    private Task OpenLobby() => _getActiveMatchResult == GetActiveMatchResult.MatchInProgress
        ? Task.CompletedTask
        : _flows.Create<OpenLobbyStepFlow>().ExecuteAsync();

    private void ShowSettingsButton()
    {
        if (_getActiveMatchResult != GetActiveMatchResult.MatchInProgress)
        {
            _settings.SetSettingsButtonVisibility(isVisible: true);
        }
    }
}
