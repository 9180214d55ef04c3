using Client.Core;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Features.Ballers.Flows;
using Client.Features.Lobby;
using Client.Features.Lobby.Identity;
using Client.Features.Lobby.LineUp;
using Client.Features.Lobby.Settings;
using Client.Features.Missions.Ranks;
using Client.Features.Summary;
using Client.Match.Presentation.Overlay;

namespace Client.Features.Tutorial;

public interface ITutorialCommandsModule;

public sealed class TutorialCommandsData : BaseDataRecord
{
    public override string GetJSONName() => "tutorialCommandsData";
}

/// <summary>Does what a lesson commands.</summary>
[RegisteredAs<ITutorialCommandsModule>]
public sealed class TutorialCommandsModule(BaseClient client)
    : BaseModule<TutorialCommandsData>(client), ITutorialCommandsModule, ITutorialStateController
{
    private readonly TutorialData _tutorial = client.GetRecord<TutorialData>();
    [Neighbour] private readonly IPlayerIdentityModule _identity = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;
    [Neighbour] private readonly ILineUpModule _lineUp = null!;
    [Neighbour] private readonly ISettingsModule _settings = null!;
    [Neighbour] private readonly IOverlayModule _overlay = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;

    public Task OnPlayEvent(TutorialEvent tutorialEvent) =>
        tutorialEvent.Action == TutorialEventAction.Command ? ExecuteCommand(tutorialEvent) : Task.CompletedTask;

    /// <summary>Ends with the way to another screen, and at once for everything else.</summary>
    private Task ExecuteCommand(TutorialEvent tutorialEvent)
    {
        switch (tutorialEvent.Command)
        {
            case TutorialCommand.ManagedTeamOpenLobby:
                return _flows.Create<ManagedTeamTutorialOpenLobbyFlow>().ExecuteAsync();
            case TutorialCommand.RanksToLobbyFlow:
                return _flows.Create<CloseRankRoomFlow>().ExecuteAsync();
            case TutorialCommand.ReturnFromLegendToSummary:
                _flows.Create<CloseBallerUpgradesToUpgradesReadyFlow>().Execute();
                break;
            case TutorialCommand.OpenPlayerIdentity:
                _identity.OpenPlayerIdentityPopup(showCoach: true).Forget();
                break;
            case TutorialCommand.JumpToHighestBetField:
                _lobby.JumpToHighestBetField();
                break;
            case TutorialCommand.PlayNextMatchFromEndMatchSummary when _summary.IsMatchSummaryOpen:
                _summary.PlayAgain().Forget();
                break;
            case TutorialCommand.HideLineupBackButton or TutorialCommand.ShowLineupBackButton:
                _lineUp.SetBackButtonVisibility(tutorialEvent.Command == TutorialCommand.ShowLineupBackButton);
                break;
            case TutorialCommand.HideSettingsButton or TutorialCommand.ShowSettingsButton:
                _settings.SetSettingsButtonVisibility(tutorialEvent.Command == TutorialCommand.ShowSettingsButton);
                break;
            case TutorialCommand.OpenControlsOverlay:
                _overlay.ShowOverlay();
                break;
            case TutorialCommand.AllowAthleteScreen or TutorialCommand.ForbidAthleteScreen:
                _tutorial.CanOpenAthleteScreen = tutorialEvent.Command == TutorialCommand.AllowAthleteScreen;
                break;
            case TutorialCommand.AllowLoadingScreens or TutorialCommand.ForbidLoadingScreens:
                _tutorial.CanShowLoading = tutorialEvent.Command == TutorialCommand.AllowLoadingScreens;
                break;
        }

        return Task.CompletedTask;
    }
}
