using Client.Core;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Features.Lobby;
using Client.Ui.Screens;
using Client.Ui.Screens.Back;

namespace Client.Features.Missions.Ranks;

/// <summary>A way to a road of ranks. If a step fails, it leads to the lobby.</summary>
public abstract class RankRoomFlow : ScreenFlow
{
    [Neighbour] protected readonly IRanksModule _ranks = null!;
    [Neighbour] protected readonly IFlowFactory _flows = null!;
    [Neighbour] private readonly ILobbyBackButtonModule _backButton = null!;

    protected RankRoomFlow(BaseClient client, string source, string destination)
        : base(client, source, destination) => AddFallback(new CloseRankRoomFlow(client));

    protected override string Failure => "[ShowRankRoomFromLobbyFlow] Failed to open the Rank Room";

    /// <summary>Shows the room that has been built. It leads back to the lobby.</summary>
    protected void AddRoom(bool withRewards)
    {
        AddNext(() => _backButton.SetBackButton(() => _flows.Create<CloseRankRoomFlow>().Execute()));
        AddNext(() => _backButton.SetButtonLocation(BackButtonCorner.Left));
        AddNext(_backButton.ShowButton);
        AddNext(() => _ranks.SetRewardsVisibility(withRewards));
        AddNext(() => _ranks.SetRoomVisibility(isVisible: true));
    }
}

/// <summary>From the lobby, and from features that are locked until a rank.</summary>
public sealed class OpenRankRoomFromLobbyFlow : RankRoomFlow
{
    [Neighbour] private readonly IMissionModule _missions = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public OpenRankRoomFromLobbyFlow(BaseClient client, string entrySource)
        : base(client, entrySource, "rank_room")
    {
        // The missions would lie under the lobby to which the ranks lead back.
        AddNext(_missions.HideQuests);
        AddNeeded(_ranks.Load);
        AddNext(_ranks.SetupAthletesInRewards);
        AddNext(_lobby.CloseLobby);
        AddRoom(withRewards: true);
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

/// <summary>To an example of what a new league brings. The server tells the player's own road anew with the next visit.</summary>
public sealed class OpenMockRankUpRoomFlow : RankRoomFlow
{
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    private Task _leagueUp = Task.CompletedTask;

    public OpenMockRankUpRoomFlow(BaseClient client, string entrySource)
        : base(client, entrySource, "lobby")
    {
        _records.SetRecords(client.Settings.Content.Need<FakeLeagueUp>(FakeLeagueUp.AssetName).Records);
        AddNeeded(_ranks.LoadFromLocalData);
        AddNext(_lobby.CloseLobby);
        AddRoom(withRewards: false);
        AddNext(() => { _leagueUp = _ranks.ShowLeagueUp(); });
    }

    /// <summary>It begins while the loading screen goes, and ends when the player has seen it.</summary>
    public override async Task ExecuteAsync()
    {
        await base.ExecuteAsync();
        await _leagueUp;
    }
}
