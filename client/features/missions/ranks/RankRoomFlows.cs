using Client.Core;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Ui.Screens;
using Client.Ui.Screens.Back;

namespace Client.Features.Missions.Ranks;

/// <summary>A way to a road of ranks. Whoever gets lost on it comes to the lobby.</summary>
public abstract class RankRoomFlow : ScreenFlow
{
    [Neighbour] protected readonly IRanksModule _ranks = null!;
    [Neighbour] protected readonly IFlowFactory _flows = null!;
    [Neighbour] private readonly ILobbyBackButtonModule _backButton = null!;

    protected RankRoomFlow(BaseClient client, string source, Func<IRanksModule, Task<bool>> load)
        : base(client, source, "rank_room")
    {
        AddFallback(new CloseRankRoomFlow(client));
        AddNeeded(() => load(_ranks));
        AddNext(_ranks.SetupAthletesInRewards);
    }

    /// <summary>Shows the room that has been built.</summary>
    protected void AddRoom(Action goBack, bool withRewards)
    {
        AddNext(() => _backButton.SetBackButton(goBack));
        AddNext(() => _backButton.SetButtonLocation(BackButtonCorner.Left));
        AddNext(_backButton.ShowButton);
        AddNext(() => _ranks.SetRewardsVisibility(withRewards));
        AddNext(() => _ranks.SetRoomVisibility(isVisible: true));
    }
}

/// <summary>From the lobby, and from whatever else is locked until a rank.</summary>
public sealed class OpenRankRoomFromLobbyFlow : RankRoomFlow
{
    public OpenRankRoomFromLobbyFlow(BaseClient client, string entrySource)
        : base(client, entrySource, ranks =>
        {
            client.Modules.Get<IMissionModule>().HideQuests();
            return ranks.Load();
        })
    {
        AddNext(client.Modules.Get<ILobbyModule>().CloseLobby);
        AddRoom(() => _flows.Create<CloseRankRoomFlow>().Execute(), withRewards: true);
        AddNext(() =>
        {
            if (_ranks.IsLeagueNew)
            {
                _ranks.ShowLeagueUp().Forget();
            }
        });
    }
}

public sealed class CloseRankRoomFlow : ScreenFlow
{
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ILobbyBackButtonModule _backButton = null!;
    [Neighbour] private readonly IRanksModule _ranks = null!;

    public CloseRankRoomFlow(BaseClient client)
        : base(client, "rank_room", "lobby")
    {
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CreateLobby);
        AddNext(() => _backButton.SetButtonLocation(BackButtonCorner.Right));
        AddNext(_ranks.Close);
    }
}

/// <summary>From the player's own road to an example of what a new league brings. It leads back by itself.</summary>
public sealed class OpenMockRankUpRoomFlow : RankRoomFlow
{
    public OpenMockRankUpRoomFlow(BaseClient client, string entrySource)
        : base(client, entrySource, ranks => ranks.LoadExample())
    {
        AddRoom(() => _flows.Create<CloseMockRankUpRoomFlow>().Execute(), withRewards: false);
        AddNext(() => _ranks.ShowLeagueUpWithAutoExit().Forget());
    }
}

public sealed class CloseMockRankUpRoomFlow : RankRoomFlow
{
    public CloseMockRankUpRoomFlow(BaseClient client)
        : base(client, "rank_example", ranks => ranks.LoadFromLocalData()) =>
        AddRoom(() => _flows.Create<CloseRankRoomFlow>().Execute(), withRewards: true);
}
