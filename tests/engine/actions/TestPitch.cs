/*
 * Builds the ConfigSuite that the action tests share: ranges, actions, areas, formations and bot
 * trees for the 56 by 27 board. CreateConfig puts the parts together from the private builders
 * below it, and a test may pass further actions to join the catalog. Each call creates new
 * objects, so tests do not share a configuration. The expected numbers in the tests depend on the
 * values here, such as reaches, cooldowns and positions, so a change to one of them can break
 * tests in other classes.
 */
using System.Numerics;
using Engine.Board;
using Engine.Board.Configs;
using Newtonsoft.Json;

namespace Tests.Engine.Actions;

/// <summary>
/// A configuration whose numbers can be worked out by hand: every score is the athlete's power, every range is round
/// and has the factor 1 over ten tiles, and every action has a single outcome.
/// </summary>
internal static class TestPitch
{
    public static ConfigSuite CreateConfig(params AthleteActionData[] skills)
    {
        // Each range type gets an entry, so a lookup by type finds one. Interception and
        // ReceivePass reach 3 and 4 tiles; the rest reach ten.
        var ranges = Enum.GetValues<ActionRangeType>().ToDictionary(type => type, type => RoundRange(type switch
        {
            ActionRangeType.Interception => 3,
            ActionRangeType.ReceivePass => 4,
            _ => 10,
        }));

        return new ConfigSuite(
            BoardSizes.Size56X27, CreatePresets(), CreateFormations(), new ActionsRangeCatalogConfig(ranges), CreateActions(skills),
            JsonConvert.DeserializeObject<BoardBotsConfig>(BotsJson)!);
    }

    /// <summary>
    /// A single outcome is certain and uses up no random number, so the draws of a test go to the
    /// tosses. The global:: prefix is needed because Engine would otherwise mean Tests.Engine
    /// inside this namespace.
    /// </summary>
    public static OutcomeActionLevelData Level(
        BoardActionOutcomeType outcome, float cooldown = 0, params global::Engine.Actions.Execute.ActionBuffTemplateData[] buffs) =>
        new(ActionRangeType.Move, [new BoardActionOutcomesData(outcome)], [.. buffs], cooldown);

    /// <summary>
    /// Each role is given the tree "stand", whose one task is to hold, so a bot does something else
    /// only where a test gives it another tree, as the tutorial does for its rival.
    /// </summary>
    private const string BotsJson = """
        {
          "roles": { "striker": "stand", "midfielder": "stand", "defender": "stand", "goalkeeper": "stand" },
          "trees": { "stand": { "type": "priority", "children": [{ "node": "task", "type": "hold" }] } },
          "actions-tap": {},
          "skills-activation": {}
        }
        """;

    /// <summary>
    /// The list holds one factor per tile of distance, so its length is the reach: 3 gives [1, 1,
    /// 1]. The angles 0 to 359 make one vector serve all directions.
    /// </summary>
    private static ActionRangeData RoundRange(int reach) =>
        new([new FactorsVectorData([.. Enumerable.Repeat(1f, reach)], 0, 359)], worldRotation: 0, center: 1);

    private static ActionsCatalogConfig CreateActions(AthleteActionData[] skills)
    {
        // The list runs from simple actions through those that start a challenge or answer it to
        // the collisions that settle it. An added skill needs an id of its own, since ToDictionary
        // throws on a duplicate key.
        List<AthleteActionData> actions =
        [
            Simple(AthleteActionType.Hold, BoardActionOutcomeType.Hold),
            Simple(AthleteActionType.Walk, BoardActionOutcomeType.Move),
            Simple(AthleteActionType.Run, BoardActionOutcomeType.Move),
            Simple(AthleteActionType.Sprint, BoardActionOutcomeType.Move),
            Simple(AthleteActionType.Nitro, BoardActionOutcomeType.Move),
            Simple(AthleteActionType.PickupBall, BoardActionOutcomeType.Possessed),
            Simple(AthleteActionType.TackleOutOfRange, BoardActionOutcomeType.OutOfRange, cooldown: 2),
            Invoke(AthleteActionType.PassGroundedIntent, ChallengeActionType.InTransition, BoardActionOutcomeType.Pass),
            Invoke(AthleteActionType.PassLoftedIntent, ChallengeActionType.InTransition, BoardActionOutcomeType.Pass),
            Invoke(AthleteActionType.ShotGroundedIntent, ChallengeActionType.InTransition, BoardActionOutcomeType.Shot),
            Invoke(AthleteActionType.ShotLoftedIntent, ChallengeActionType.InTransition, BoardActionOutcomeType.Shot),
            Invoke(AthleteActionType.DefendBallIntent, ChallengeActionType.Tackle, BoardActionOutcomeType.KeepBall),
            Attempt(AthleteActionType.TackleIntent, ChallengeActionType.Tackle),
            Attempt(AthleteActionType.SlideTackleIntent, ChallengeActionType.Tackle),
            Attempt(AthleteActionType.PressIntent, ChallengeActionType.Tackle),
            Attempt(AthleteActionType.InterceptPassIntent, ChallengeActionType.InTransition),
            Attempt(AthleteActionType.InterceptShotIntent, ChallengeActionType.InTransition),
            Attempt(AthleteActionType.GoalieInterceptPassIntent, ChallengeActionType.InTransition),
            Attempt(AthleteActionType.GoalieInterceptShotIntent, ChallengeActionType.InTransition),
            new ChallengeResolverActionData(
                ActionDataType.ChallengeResolver, Id(AthleteActionType.ReceivePassIntent), AthleteActionType.ReceivePassIntent,
                ChallengeActionType.InTransition, [Level(BoardActionOutcomeType.Catch)], "receive"),
            Collision(AthleteActionType.PassGrounded, ChallengeActionType.InTransition),
            Collision(AthleteActionType.PassLofted, ChallengeActionType.InTransition),
            Collision(AthleteActionType.ShotGrounded, ChallengeActionType.InTransition),
            Collision(AthleteActionType.InterceptPass, ChallengeActionType.InTransition),
            Collision(AthleteActionType.GoalieInterceptPass, ChallengeActionType.InTransition),
            Collision(AthleteActionType.GoalieInterceptShot, ChallengeActionType.InTransition),
            Collision(AthleteActionType.ReceivePass, ChallengeActionType.InTransition),
            Collision(AthleteActionType.Tackle, ChallengeActionType.Tackle),
            .. skills,
        ];
        // A full sprint stamina of 1 lasts 1 / 0.25 = 4 seconds and does not recover.
        var sprint = new AthleteLimitedStaminaData(
            AthleteStaminaType.Sprint, initial: 1, recoveryPerSecond: 0, reducePerSecond: 0.25f, [new AthleteStaminaState(1, 0, 0, null)]);

        return new ActionsCatalogConfig(
            actions.ToDictionary(action => action.Id), new() { [AthleteStaminaType.Sprint] = sprint }, [], []);
    }

    /// <summary>
    /// Ids come from the engine's own rule, so they agree with those the tests spell out, such as
    /// "core:tackle-out-of-range".
    /// </summary>
    private static string Id(AthleteActionType type) => AthleteActionData.OverrideId(type);

    private static OutcomesActionData Simple(AthleteActionType type, BoardActionOutcomeType outcome, float cooldown = 0) =>
        new(ActionDataType.Simple, Id(type), type, [Level(outcome, cooldown)], "simple");

    /// <summary>
    /// With the formula "power" and no factors by template, the score is the plain trainable, 1 for
    /// an athlete whom TestMatch creates without a power.
    /// </summary>
    private static ChallengeInvokerActionData Invoke(
        AthleteActionType type, ChallengeActionType challenge, BoardActionOutcomeType outcome) =>
        new(ActionDataType.ChallengeInvoker, Id(type), type, challenge, "power", [Level(outcome)], null, "invoke");

    private static ChallengeAttemptActionData Attempt(AthleteActionType type, ChallengeActionType challenge) =>
        new(ActionDataType.ChallengeAttempt, Id(type), type, challenge, "power", [Level(BoardActionOutcomeType.Catch)], null, "attempt");

    /// <summary>
    /// A collision has no level, and so brings no outcome, range or cooldown of its own.
    /// </summary>
    private static CollisionActionData Collision(AthleteActionType type, ChallengeActionType challenge) =>
        new(Id(type), type, challenge, "collision");

    private static BoardPresetsConfig CreatePresets()
    {
        // The bands are given by their first and last column, both included. They cover columns 0
        // to 55 without gap or overlap: 10 + 9 + 9 columns make the first half, up to 27, and 9 +
        // 9 + 10 the second.
        var bands = new[]
        {
            (BoardAreas.BackDefenseZone, 0, 9), (BoardAreas.CentralDefenseZone, 10, 18), (BoardAreas.ForwardDefenseZone, 19, 27),
            (BoardAreas.BackOffenseZone, 28, 36), (BoardAreas.CentralOffenseZone, 37, 45), (BoardAreas.ForwardOffenseZone, 46, 55),
        };
        var areas = bands.ToDictionary(band => band.Item1, band => Area(band.Item2, 0, band.Item3, 26));
        // The further areas lie over the bands. MoveZone leaves out the outermost ring of tiles;
        // each gate spans five rows around the middle row 13, and the boxes reach ten columns
        // inwards. The opponent's areas mirror the others by x = 55 - x.
        areas[BoardAreas.MoveZone] = Area(1, 1, 54, 25);
        areas[BoardAreas.Gate] = Area(0, 11, 0, 15);
        areas[BoardAreas.OpponentGate] = Area(55, 11, 55, 15);
        areas[BoardAreas.Box] = Area(0, 6, 9, 20);
        areas[BoardAreas.OpponentBox] = Area(46, 6, 55, 20);

        List<AthletePositionData> kickOff =
        [
            .. Formation(),
            .. Formation().Select(position => position.Mirror(new Vector2(56, 27))),
        ];
        // One midfielder takes the kick-off on the tile of the ball. FindIndex returns the first
        // match, which is the one of the unmirrored formation because that comes first in the
        // list; without any midfielder it would return -1 and the assignment would throw.
        kickOff[kickOff.FindIndex(position => position.Role == AthleteRole.Midfielder)] =
            new AthletePositionData(AthleteTeamSide.Home, AthleteRole.Midfielder, 0, new Vector2(27, 13), 90);

        return new BoardPresetsConfig(
            areas, new() { [BoardPositions.Goal] = [new BoardPositionsData(kickOff, new BallViewData(new Vector2(27, 13)))] });
    }

    private static BoardFormationsConfig CreateFormations()
    {
        var formations = new BoardFormations();
        var rings = new RingFormations();
        // Each pair of state and line gets the same formation and an empty list of rings, so no
        // lookup misses and the state of play does not shift anybody. Formation() runs anew for
        // each pair, so the lists are separate objects.
        foreach (var state in Enum.GetValues<FormationState>())
        {
            formations[state] = Enum.GetValues<FormationLine>().ToDictionary(line => line, _ => Formation());
            rings[state] = Enum.GetValues<FormationLine>().ToDictionary(line => line, _ => new List<AthleteFormationRingData>());
        }

        return new BoardFormationsConfig(formations, rings);
    }

    /// <summary>
    /// One athlete per role stands on the middle row, in the half with the low columns and looking
    /// to the right. The kick-off uses it a second time, mirrored, for the other half.
    /// </summary>
    private static List<AthletePositionData> Formation() =>
    [
        new AthletePositionData(AthleteTeamSide.Home, AthleteRole.Goalkeeper, 0, new Vector2(2, 13), 90),
        new AthletePositionData(AthleteTeamSide.Home, AthleteRole.Defender, 0, new Vector2(8, 13), 90),
        new AthletePositionData(AthleteTeamSide.Home, AthleteRole.Midfielder, 0, new Vector2(16, 13), 90),
        new AthletePositionData(AthleteTeamSide.Home, AthleteRole.Striker, 0, new Vector2(24, 13), 90),
    ];

    private static AreaData Area(int fromX, int fromY, int toX, int toY) => new(new Vector2(fromX, fromY), new Vector2(toX, toY));
}
