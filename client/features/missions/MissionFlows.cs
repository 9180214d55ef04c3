using Client.Core;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Features.Lobby.Settings;
using Client.Ui.Screens;
using Client.Ui.Screens.Loading;

namespace Client.Features.Missions;

/// <summary>Into one of the rooms, from wherever the player is: so analytics is told of no way.</summary>
public abstract class OpenRoomFlow : ScreenFlow
{
    [Neighbour] private readonly IMissionModule _missions = null!;

    protected OpenRoomFlow(BaseClient client, Func<IMissionModule, Task<bool>> request, Func<IMissionModule, Task> load)
        : base(client, ShowLoadingScreenEvent.Unknown, ShowLoadingScreenEvent.Unknown)
    {
        // The room that the player comes from is still there.
        AddFallback(new SequenceFlow(client)
            .AddNext(new CloseAllScreensFlow(client).ExecuteAsync)
            .AddNext(new CloseQuestsToLobbyFlow(client).ExecuteAsync));
        AddNeeded(() => request(_missions));
        AddNext(new CloseAllScreensFlow(client).ExecuteAsync);
        AddNext(() => load(_missions));
        AddNext(_missions.JumpToLastWidget);
    }
}

public sealed class OpenMissionsFlow(BaseClient client)
    : OpenRoomFlow(client, missions => missions.HandleMissionsRequest(), missions => missions.LoadMissionsScene())
{
    protected override string Failure => "Failed to handle missions request";
}

public sealed class OpenQuestsFlow(BaseClient client)
    : OpenRoomFlow(client, missions => missions.HandleQuestsRequest(), missions => missions.LoadQuestsScene())
{
    protected override string Failure => "Failed to handle quests request";
}

public sealed class CloseQuestsToLobbyFlow(BaseClient client)
    : ToLobbyFlow<IMissionModule>(client, "quest", missions => missions.HideQuests());
