/*
 * Creates the lobby, takes the loading screen away and then plays the athlete's opening animation,
 * in that order, so that the screen covers the lobby's making but not the animation.
 */
using Client.Core;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Ui.Screens.Loading;

namespace Client.Start;

public sealed class OpenLobbyStepFlow : SequenceFlow
{
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;

    public OpenLobbyStepFlow(BaseClient client)
        : base(client)
    {
        AddNext(_lobby.CreateLobby, "Create lobby");
        AddNext(_loading.HideLoading, "Hide Loading");
        AddNext(_lobby.PlayOpenAthleteAnimation, "Play athlete open animation");
    }
}
