using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Core.Timers;
using Client.Features.Athletes;
using Client.Features.Leagues;
using Client.Features.Lobby;
using Client.Ui.Screens;
using Scene.Objects;

namespace Client.Features.Ranks;

/// <summary>The room of ranks: how far the player has come in this league, and what lies ahead.</summary>
public interface IRanksModule
{
    /// <returns>Whether there is a room to be seen.</returns>
    Task<bool> Load();

    void Close();
}

public interface IRanksModuleInternal
{
    LeaguesData Leagues { get; }

    DefaultPayTable PayTable { get; }

    /// <summary>Puts the best of the team into a frame.</summary>
    Task ShowStar(int viewId);

    void Play();

    void Leave();
}

[RegisteredAs<IRanksModule>]
public sealed class RanksModule(BaseClient client)
    : ServerScreenModule<RanksData, RanksComponentsData>(client), IRanksModule, IRanksModuleInternal, IDataRecordStateController, ITimerHandler
{
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly ITimerService _timers = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    private GBRankRoomRoot? _room;

    public LeaguesData Leagues { get; } = client.GetRecord<LeaguesData>();

    public DefaultPayTable PayTable => _moduleData.Components?.Paytables?.Paytables?.Classic ?? new DefaultPayTable(0, 0, 0, 0);

    public async Task<bool> Load()
    {
        if (!await FetchScene(RanksData.JsonName))
        {
            return false;
        }

        _room = await OpenScreen<GBRankRoomRoot>(LeaguesData.RankRoomRootAssetName);
        _room.Show(_moduleData.Widgets);
        return true;
    }

    public void Close() => CloseScene();

    public Task ShowStar(int viewId) => _athletes.GetStrongestOwnedAthlete()?.TemplateId is { } star
        ? _renderer.RequestRenderedAthleteByTemplateId(star, viewId, ScreensWithAthletes.RankRoom)
        : Task.CompletedTask;

    public void Leave() => _flows.Create<CloseRankRoomFlow>().Execute();

    public void Play() => PlayFromLobby().Forget();

    /// <summary>With a new season the road begins elsewhere.</summary>
    public void OnDataRecordStateUpdated(string recordName)
    {
        if (recordName == LeaguesData.JsonName && Leagues.EndsAt > _client.Time.GetUtcNow().UtcDateTime)
        {
            var timer = _timers.GetTimer(LeaguesData.JsonName);
            timer.SetUp(Leagues.EndsAt);
            timer.Subscribe(this);
            timer.Start();
            _timers.Start();
        }
    }

    public void OnTick()
    {
        if (_room.IsAlive() && Leagues.EndsAt <= _client.Time.GetUtcNow().UtcDateTime)
        {
            Leave();
        }
    }

    private async Task PlayFromLobby()
    {
        await _flows.Create<CloseRankRoomFlow>().ExecuteAsync();
        if (_lobby.IsInLobby)
        {
            await ((ILobbyModuleInternal)_lobby).PlaySelectedBet();
        }
    }
}
