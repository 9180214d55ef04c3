using Client.Core;
using Client.Core.Records;
using Client.Server;
using Client.Server.Payloads;
using Engine.Board;
using Engine.Board.Configs;
using Newtonsoft.Json.Linq;

namespace Client.Match.Setup;

/// <summary>Keeps the board that the server set up and makes the engine's configuration from the settings that it sent.</summary>
[RegisteredAs<IBoardProvider>]
[RegisteredAs<IBoardSetter>]
public sealed class ServerBoardProvider(BaseClient client)
    : BaseModule<ServerMatchConfigRecord>(client), IBoardProvider, IBoardSetter
{
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;

    public BoardData? Board { get; private set; }

    public override bool IsModuleEnabled => true;

    public void SetBoardData(JObject board) => Board = board.ToObject<BoardData>();

    public Task<BoardData?> GetBoard() => Task.FromResult(Board);

    public async Task LoadStaticConfig()
    {
        var response = await _server.Send(new ServerRequest(new GetMatchSettingsPayloadData()));
        if (response is { IsSuccess: true, Data.Records: { } records })
        {
            _records.SetRecords(records);
            _moduleData.BuildConfigs();
        }
    }

    public async Task<ConfigSuite?> GetConfigSuite(BoardSizes size)
    {
        // Asked for again: the settings may have failed to arrive when the game started.
        if (_moduleData.ActionsConfig is null)
        {
            await LoadStaticConfig();
        }

        if (_moduleData is not { ActionsConfig: { } actions, RangesConfig: { } ranges, BotsConfig: { } bots })
        {
            return null;
        }

        var routes = new BoardConfigsRoutes(size);
        var presets = await LoadConfig(routes.DefaultBoardPreset, (name, text) => ConfigReader.ReadPresets(name, text, bots));
        var formations = await LoadConfig(routes.DefaultBoardFormation, ConfigReader.ReadFormations);
        return new ConfigSuite(size, presets, formations, ranges, actions, bots);
    }

    private async Task<T> LoadConfig<T>(string name, Func<string, string, T> read) =>
        read(name, (await _assetService.NeedAsset<MatchText>(name)).Text);
}
