using Client.Core;
using Client.Core.Records;
using Client.Server;
using Client.Server.Payloads;
using Engine.Board;
using Engine.Board.Configs;
using Newtonsoft.Json.Linq;

namespace Client.Match.Setup;

/// <summary>Keeps the board that the server set up and the settings by which it is played.</summary>
[RegisteredAs<IBoardProvider>]
[RegisteredAs<IBoardSetter>]
public sealed class ServerBoardProvider(BaseClient client) : BaseModule(client), IBoardProvider, IBoardSetter
{
    private const string SettingsName = "gpeSettings";
    private const BoardSizes OnlySize = BoardSizes.Size56X27;

    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    private ConfigSuite? _suite;

    public BoardData? Board { get; private set; }

    public override bool IsModuleEnabled => true;

    public void SetBoardData(JObject board) => Board = board.ToObject<BoardData>();

    public Task<BoardData?> GetBoard() => Task.FromResult(Board);

    public async Task LoadStaticConfig()
    {
        var response = await _server.Send(new ServerRequest(new GetMatchSettingsPayloadData()));
        if (!response.IsSuccess)
        {
            return;
        }

        var records = response.Data.Records!;
        _records.SetRecords(records);

        // Kept only when it is complete: half of it would end every match, until the program is started again.
        var routes = new BoardConfigsRoutes(OnlySize);
        _suite = ConfigSuiteReader.Read(
            OnlySize,
            records.GetValueOrDefault(SettingsName) ?? throw new InvalidDataException($"{SettingsName} is required but missing."),
            await LoadText(routes.DefaultBoardPreset),
            await LoadText(routes.DefaultBoardFormation));
    }

    public async Task<ConfigSuite?> GetConfigSuite(BoardSizes size)
    {
        // Asked for again: the settings may have failed to arrive when the game started.
        if (_suite is null)
        {
            await LoadStaticConfig();
        }

        return _suite;
    }

    private async Task<string> LoadText(string name) => (await _assetService.NeedAsset<MatchText>(name)).Text;
}
