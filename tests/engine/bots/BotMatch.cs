using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots;
using Engine.Bots.Core;
using Engine.Bots.Parser;
using Newtonsoft.Json;
using Tests.Engine.Actions;

namespace Tests.Engine.Bots;

/// <summary>A picture of play on the test pitch in which single athletes decide by trees that the test writes.</summary>
internal sealed class BotMatch
{
    private readonly ConfigSuite _config;
    private readonly TossContext _tosses;
    private readonly Dictionary<AthleteTeamSide, TeamSyncData> _teamSync = new()
    {
        [AthleteTeamSide.Home] = new TeamSyncData(AthleteTeamSide.Home),
        [AthleteTeamSide.Away] = new TeamSyncData(AthleteTeamSide.Away),
    };

    public BotMatch(ConfigSuite config, params AthleteData[] athletes)
    {
        _config = WithShortThreats(config);
        Board = new TestMatch(_config, athletes).Board;
        _tosses = new TossContext(Board.Rng);
        Board.UpdateTime(1);
    }

    public BoardData Board { get; }

    public static BTree<AthleteBlackboard, AthleteAction> Tree(string child)
    {
        var root = JsonConvert.DeserializeObject<BTreeNodeData>($$"""{ "type": "priority", "children": [{{child}}] }""");
        return BTreeMapper.Parse((BTreeCompositeData)root!);
    }

    public AthleteBlackboard View(AthleteData athlete, PickActionPayload? request = null, AreaData? zone = null) =>
        new(_config, _tosses, Board, athlete.Id, _teamSync, request, zone);

    /// <param name="athlete">Who decides.</param>
    /// <param name="child">The tree.</param>
    /// <param name="request">What the user asks for.</param>
    /// <param name="zone">Where the athlete may move; anywhere, if a lesson does not say otherwise.</param>
    public BTreeResult<AthleteAction> Decide(AthleteData athlete, string child, PickActionPayload? request = null, AreaData? zone = null) =>
        Tree(child).Tick(View(athlete, request, zone), []);

    public void Pass(float seconds) => Board.UpdateTime(1 + 90 - Board.Time.SecondsLeft + seconds);

    public void GiveBall(AthleteData athlete) => Board.SetPossession(athlete);

    /// <summary>Opponents reach a ball two tiles away, so that there is a way past them.</summary>
    private static ConfigSuite WithShortThreats(ConfigSuite config)
    {
        var ranges = new Dictionary<ActionRangeType, ActionRangeData>(config.ActionsRange.Catalog)
        {
            [ActionRangeType.InterceptThreats] = new([new FactorsVectorData([0.8f, 0.5f], 0, 359)], worldRotation: 0, center: 0.9f),
        };
        return new ConfigSuite(
            BoardSizes.Size56X27, config.HomePresets, config.HomeFormations, new ActionsRangeCatalogConfig(ranges), config.Actions,
            config.BTrees);
    }
}
