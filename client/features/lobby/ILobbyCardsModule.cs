namespace Client.Features.Lobby;

/// <summary>What the server puts beside the athlete in the lobby, and into the rooms to which that leads.</summary>
public interface ILobbyCardsModule
{
    /// <summary>Cards that are always there take the server's news; the others are made anew.</summary>
    Task ShowCards(GBLobbyRoot root);

    /// <summary>Shows what the server has put into a room, if there is one.</summary>
    Task OpenRoom(string id);

    /// <summary>Takes an open room away.</summary>
    void CloseScene();
}
