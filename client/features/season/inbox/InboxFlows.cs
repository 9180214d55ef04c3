using Client.Core;
using Client.Features.Lobby;
using Client.Features.Lobby.Settings;
using Client.Ui.Screens;

namespace Client.Features.Season.Inbox;

/// <summary>From any screen: the settings lead here as well.</summary>
public sealed class OpenInboxFlow : ScreenFlow
{
    [Neighbour] private readonly IInboxModule _inbox = null!;

    public OpenInboxFlow(BaseClient client)
        : base(client, "lobby", "inbox")
    {
        AddFallback(new CloseInboxFlow(client));
        AddNext(new CloseAllScreensFlow(client).ExecuteAsync);
        AddNeeded(_inbox.OpenInbox);
    }

    protected override string Failure => "Failed to open inbox.";
}

public sealed class CloseInboxFlow(BaseClient client)
    : ToLobbyFlow<IInboxModule>(client, "inbox", inbox => inbox.CloseScene());
