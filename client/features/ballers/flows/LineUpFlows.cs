using Client.Core;
using Client.Core.Flows;
using Client.Features.Athletes;
using Client.Features.Lobby;
using Client.Features.Lobby.LineUp;
using Client.Features.Lobby.Settings;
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
        AddFallback(new OnFailedOpeningOfLineUpFallbackFlow(client));
        AddNeeded(_lineUp.HandleSceneRequest);
        AddNext(_lineUp.LoadScene);
        AddNext(_lobby.CloseLobby);
        AddNext(_backButton.HideButton);
        AddNext(() => _lineUp.SetSceneVisible(true));
    }

    protected override string Failure => "Failed to load lineup, returning";
}

/// <summary>Back to the lobby, when the line-up cannot be opened.</summary>
public sealed class OnFailedOpeningOfLineUpFallbackFlow : SequenceFlow
{
    [Neighbour] private readonly ILineUpModule _lineUp = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public OnFailedOpeningOfLineUpFallbackFlow(BaseClient client)
        : base(client)
    {
        AddNext(_lineUp.CloseScene);
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CreateLobby);
    }
}

public sealed class CloseLineUpFlow : ScreenFlow
{
    [Neighbour] private readonly ILineUpModule _lineUp = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public CloseLineUpFlow(BaseClient client)
        : base(client, "lineup", "lobby")
    {
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lineUp.CloseScene);
        AddNext(_lobby.CreateLobby);
    }
}

/// <summary>To read about an athlete who plays at a place or could.</summary>
public sealed class OpenBallerScreenFromLineUpFlow : ToBallersFlow
{
    [Neighbour] private readonly ILineUpModule _lineUp = null!;
    [Neighbour] private readonly ISettingsModule _settings = null!;

    public OpenBallerScreenFromLineUpFlow(BaseClient client, string ballerTemplateId)
        : base(client, "lineup", "baller_screen")
    {
        var comeBack = new CloseBallerScreenToLineUpFlow(client);
        AddNeeded(() => _collection.HandleBallerScreenRequest(ballerTemplateId));
        AddNeeded(() => _collection.LoadBallerScreen(comeBack, showAssignButton: false));
        AddNext(() => _settings.SetSettingsButtonVisibility(isVisible: true));
        AddNext(() => _lineUp.SetSceneVisible(false));
        AddParallel(() => _collection.SetBallerScreenVisibility(isVisible: true));
    }
}

/// <summary>The line-up is as it was left, but the team may have got better, and others may play in it.</summary>
public sealed class CloseBallerScreenToLineUpFlow : ScreenFlow
{
    [Neighbour] private readonly ILineUpModule _lineUp = null!;
    [Neighbour] private readonly IBallersCollectionModule _collection = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;

    public CloseBallerScreenToLineUpFlow(BaseClient client)
        : base(client, "baller_screen", "lineup")
    {
        AddNext(_lineUp.HandleSceneRequest);
        AddNext(_renderer.CleanRenderers);
        AddNext(_lineUp.RefreshAthletesData);
        AddNext(_lineUp.RefreshAthleteModels);
        AddNext(() => _collection.CloseBallerScreen(clearOpenedSkinId: true));
        AddNext(() => _lineUp.SetSceneVisible(true));
    }
}
