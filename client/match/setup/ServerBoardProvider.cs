using Client.Core;
using Client.Core.Records;
using Client.Server;
using Client.Server.Payloads;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Parser;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Match.Setup;

/// <summary>Keeps the board that the server set up and the settings by which it is played.</summary>
[RegisteredAs<IBoardProvider>]
[RegisteredAs<IBoardSetter>]
public sealed class ServerBoardProvider(BaseClient client) : BaseModule(client), IBoardProvider, IBoardSetter
{
    private const string BotsName = "classic";

    private ServerMatchConfigRecord _settings = null!;
    [Neighbour] private readonly IServerModule _server = null!;

    public BoardData? Board { get; private set; }

    public override bool IsModuleEnabled => true;

    public override void OnInit() => _settings = _client.GetRecord<ServerMatchConfigRecord>();

    public void SetBoardData(JObject board) => Board = board.ToObject<BoardData>();

    public Task<BoardData?> GetBoard() => Task.FromResult(Board);

    public async Task LoadStaticConfig()
    {
        var response = await _server.Send(new ServerRequest(new GetMatchSettingsPayloadData()));
        if (!response.IsSuccess)
        {
            return;
        }

        _client.Services.Get<IDataRecordsServiceSetter>().SetRecords(response.Data.Records!);
        _settings.ActionsConfig = new ActionsCatalogConfig(
            _settings.ActionsCatalog, _settings.StaminaCatalog, _settings.GesturesCatalog, _settings.SkillStaminaCatalog);
        var bots = _settings.BotsCatalog[BotsName];
        _settings.BotsConfig = new BoardBotsConfig(
            Read<Dictionary<AthleteRole, string>>(bots, "roles"),
            Read<Dictionary<string, string>>(bots, "action-taps"),
            Read<Dictionary<string, BTreeCompositeData>>(bots, "trees"),
            Read<Dictionary<string, ActionSkillActivationData>>(bots, "skills-activation"));
        var ranges = _settings.RangesCatalog[new BoardConfigsRoutes(BoardSizes.Size56X27).ActionRanges];
        _settings.RangesConfig = new ActionsRangeCatalogConfig(ranges.ToObject<Dictionary<ActionRangeType, ActionRangeData>>()!);
    }

    public async Task<ConfigSuite?> GetConfigSuite(BoardSizes size)
    {
        // Asked for again: the settings may have failed to arrive when the game started.
        if (_settings.ActionsConfig is null)
        {
            await LoadStaticConfig();
        }

        if (_settings is not { ActionsConfig: { } actions, RangesConfig: { } ranges, BotsConfig: { } bots })
        {
            return null;
        }

        var routes = new BoardConfigsRoutes(size);
        var presets = await LoadConfig<BoardPresetsConfig>(routes.DefaultBoardPreset);
        var formations = await LoadConfig<BoardFormationsConfig>(routes.DefaultBoardFormation);
        return new ConfigSuite(size, presets, formations, ranges, actions, bots);
    }

    private static T Read<T>(JObject section, string key) =>
        (section[key] ?? throw new KeyNotFoundException($"decisionTrees, {BotsName}: {key} is missing.")).ToObject<T>()!;

    private async Task<T> LoadConfig<T>(string name)
    {
        var asset = await _assetService.LoadAsset<MatchText>(name) ?? throw new FileNotFoundException($"There is no data file '{name}'.");
        return JsonConvert.DeserializeObject<T>(asset.Text) ?? throw new InvalidDataException($"The data file '{name}' is empty.");
    }
}
