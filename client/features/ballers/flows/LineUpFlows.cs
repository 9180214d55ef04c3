using Client.Core;
using Client.Core.Flows;
using Client.Features.Athletes;
using Client.Features.Lobby;
using Client.Features.Lobby.LineUp;
using Client.Ui.Screens;
using Client.Ui.Screens.Back;

namespace Client.Features.Ballers.Flows;

public sealed class OpenLineUpFlow : ScreenFlow
{
    [Neighbour] private readonly ILineUpModule _lineUp = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ILobbyBackButtonModule _backButton = null!;

    public OpenLineUpFlow(BaseClient client)
        : base(client, "lobby", "lineup")
    {
        AddNeeded(_lineUp.HandleSceneRequest).WithTolerance(FlowFailureTolerance.StopExecution);
        AddNext(_lineUp.LoadScene);
        AddNext(_lobby.CloseLobby);
        AddNext(_backButton.HideButton);
        AddNext(() => _lineUp.SetSceneVisible(true));
        AddFallback(new OnFailedOpeningOfLineUpFallbackFlow(client));
    }
}

/// <summary>Whoever gets lost on the way there comes back to the lobby.</summary>
public sealed class OnFailedOpeningOfLineUpFallbackFlow(BaseClient client)
    : ToLobbyFlow(client, "lineup", client.Modules.Get<ILineUpModule>().CloseScene);

public sealed class CloseLineUpFlow(BaseClient client)
    : ToLobbyFlow(client, "lineup", client.Modules.Get<ILineUpModule>().CloseScene);

/// <summary>To read about somebody who plays at a place or could.</summary>
public sealed class OpenBallerScreenFromLineUpFlow : ToBallerScreenFlow
{
    [Neighbour] private readonly ILineUpModule _lineUp = null!;

    public OpenBallerScreenFromLineUpFlow(BaseClient client, string ballerTemplateId)
        : base(client, "lineup", ballerTemplateId, new CloseBallerScreenToLineUpFlow(client), showAssignButton: false) =>
        AddNext(() => _lineUp.SetSceneVisible(false));
}

/// <summary>The line-up is as it was left, but the team may have got better.</summary>
public sealed class CloseBallerScreenToLineUpFlow : ScreenFlow
{
    [Neighbour] private readonly ILineUpModule _lineUp = null!;
    [Neighbour] private readonly IBallersCollectionModule _collection = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;

    public CloseBallerScreenToLineUpFlow(BaseClient client)
        : base(client, "baller_screen", "lineup")
    {
        AddNeeded(_lineUp.HandleSceneRequest);
        AddNext(_renderer.CleanRenderers);
        AddNext(() => _lineUp.SetSceneVisible(true));
        AddNext(_lineUp.RefreshAthletesData);
        AddNext(_lineUp.RefreshAthleteModels);
        AddNext(_collection.CloseBallerScreen);
    }
}
