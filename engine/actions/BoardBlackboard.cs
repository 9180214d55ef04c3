/*
 * Gives derived blackboards the board, lookups of athletes, and the formation that a side should
 * take. A formation is found in two steps: possession selects offense or defense, and the zone
 * around a point selects the line. Events collect in one list for as long as the blackboard lives.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions;

/// <summary>What one step of the engine sees of the match, and the events that the step has produced so far.</summary>
public abstract class BoardBlackboard(ConfigSuite config, BoardData board) : ConfigBlackboard(config)
{
    // Seen from the side's own gate, so one point lies in different lines for the two sides.
    private static readonly (BoardAreas Zone, FormationLine Line)[] LineZones =
    [
        (BoardAreas.BackDefenseZone, FormationLine.BackDefense),
        (BoardAreas.CentralDefenseZone, FormationLine.CentralDefense),
        (BoardAreas.ForwardDefenseZone, FormationLine.ForwardDefense),
        (BoardAreas.BackOffenseZone, FormationLine.BackOffense),
        (BoardAreas.CentralOffenseZone, FormationLine.CentralOffense),
        (BoardAreas.ForwardOffenseZone, FormationLine.ForwardOffense),
    ];

    public List<BoardEvent> Events { get; } = [];

    public BoardData Board { get; } = board;

    public BallState GetBallState() => Board.Ball.State;

    public AthleteData? GetAthlete(string? athleteId) => Board.GetAthlete(athleteId);

    public AthleteData? GetAthlete(AthleteTeamSide side, AthleteRole role, int roleIndex) =>
        Board.GetAthlete(new AthleteSearch(side, role, roleIndex));

    public AthleteData? GetBallHolder() => Board.GetBallHolder();

    /// <summary>
    /// An empty list when nobody holds the ball, so callers can loop without a check.
    /// </summary>
    public List<AthleteData> GetHolderTeammates() => GetBallHolder() is { } holder ? Board.GetTeammates(holder.Id) : [];

    public void AddEvent(BoardEvent boardEvent) => Events.Add(boardEvent);

    public void AddEvents(IEnumerable<BoardEvent> boardEvents) => Events.AddRange(boardEvents);

    /// <summary>
    /// Goes by possession, not by a holder, so a side can be in offense while the ball is in
    /// flight.
    /// </summary>
    public FormationState GetFormationState(AthleteTeamSide side) =>
        Board.Ball.Possession == side ? FormationState.Offense : FormationState.Defense;

    /// <summary>
    /// Without a point given, the ball's position counts.
    /// </summary>
    public FormationLine GetFormationLine(AthleteTeamSide side, Vector2? line = null)
    {
        var cords = line ?? Board.Ball.Cords;
        var areas = Configs.Presets(side).Areas;
        // The first zone that contains the point wins, so the order of LineZones decides where
        // zones touch or overlap.
        foreach (var (zone, formationLine) in LineZones)
        {
            if (areas[zone].IsInside(cords))
            {
                return formationLine;
            }
        }

        // A point outside all six zones still needs a line, as the formation lookups below use the
        // result as a key.
        return FormationLine.ForwardDefense;
    }

    /// <summary>
    /// The spread makes a new list, so adding or removing entries leaves the configured formation
    /// intact.
    /// </summary>
    public List<AthletePositionData> GetTeamFormation(AthleteTeamSide side, Vector2? line = null) =>
        [.. Configs.Formations(side)[GetFormationState(side)][GetFormationLine(side, line)]];

    public List<AthleteFormationRingData> GetTeamRingsFormation(AthleteTeamSide side, Vector2? line = null) =>
        [.. Configs.RingFormations(side)[GetFormationState(side)][GetFormationLine(side, line)]];
}
