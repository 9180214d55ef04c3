/*
 * Wraps a MatchControl and its board so that a test can act, report collisions and let time pass
 * in single calls. Every call that reaches the control hands it a fresh View, made from the
 * private clock and the ball's place on the board. Execute, Collide and BallComesToRest fail the
 * test on an error; TryExecute returns the error for tests that expect one.
 */
using System.Numerics;
using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Tests.Engine.Actions;

/// <summary>A match as its caller sees it. Athletes named "home-..." attack to the right, and nobody moves by himself.</summary>
internal sealed class TestMatch
{
    public static readonly Vector2 Centre = new(27, 13);

    private readonly MatchControl _control;
    /// <summary>
    /// Starts above 0 because the board's clock starts with the first positive reading.
    /// </summary>
    private float _clock = 1;

    public TestMatch(ConfigSuite config, params AthleteData[] athletes)
        : this(config, [], athletes)
    {
    }

    public TestMatch(ConfigSuite config, List<TossTicket> tickets, params AthleteData[] athletes)
    {
        // Nobody holds the ball at first; a test that needs a holder calls WithBall before it
        // acts.
        var ball = new BallData(Centre, possession: null, holderId: null);
        // The fixed seed makes the draws of a test repeat from run to run.
        Board = new BoardData(
            "match", new SizeData(BoardSizes.Size56X27), [.. athletes], ball, MatchState.GameOn, new BoardRngData(seed: 7, index: 0),
            new BoardScoreData(), tickets, timeDuration: 90);
        _control = MatchControl.Use(config, Board);
    }

    public BoardData Board { get; }

    public IMatchControl Control => _control;

    public static AthleteData Home(AthleteRole role, float x, float y, int power = 1, params AthleteSkillData[] skills) =>
        Athlete(AthleteTeamSide.Home, role, x, y, power, skills);

    public static AthleteData Away(AthleteRole role, float x, float y, int power = 1, params AthleteSkillData[] skills) =>
        Athlete(AthleteTeamSide.Away, role, x, y, power, skills);

    /// <summary>Gives the ball to an athlete, as the match would.</summary>
    public TestMatch WithBall(AthleteData athlete)
    {
        Board.SetPossession(athlete);

        return this;
    }

    /// <summary>
    /// Moves the clock alone: the match learns of it with the next View.
    /// </summary>
    public void Pass(float seconds) => _clock += seconds;

    public GPEResult<List<BoardEvent>> TryExecute(AthleteActionType type, AthleteData athlete, Vector2 to) =>
        Control.ExecuteAction(Control.GetAthleteAction(type, athlete.Id, to), View());

    public List<BoardEvent> Execute(AthleteActionType type, AthleteData athlete, Vector2 to) => Succeeded(TryExecute(type, athlete, to));

    /// <summary>Reports that the ball has met the athlete who intended this.</summary>
    public List<BoardEvent> Collide(IntentChallengeEvent intent) => Succeeded(Control.ExecuteCollisionEvent(intent, View()));

    public List<BoardEvent> BallComesToRest(Vector2 cords)
    {
        // The place is set first because View reads it from the board.
        Board.Ball.Cords = cords;

        return Succeeded(Control.SetLooseBall(View()));
    }

    /// <summary>
    /// The list of athletes is empty, so they stay where the board has them.
    /// </summary>
    public BoardTimeViewData View() => new(_clock, [], new BallViewData(Board.Ball.Cords));

    private static List<BoardEvent> Succeeded(GPEResult<List<BoardEvent>> result)
    {
        Assert.True(result.Ok, result.Error?.Message);

        return result.Value;
    }

    /// <summary>
    /// The id is made of side and role, such as "Home-Striker", so two athletes of one match must
    /// differ in one of them.
    /// </summary>
    private static AthleteData Athlete(AthleteTeamSide side, AthleteRole role, float x, float y, int power, AthleteSkillData[] skills) =>
        new($"{side}-{role}", "template", side, role, roleIndex: 0, level: 1, new AthleteTrainablesData(Power: power), new Vector2(x, y),
            lookAt: 90, [.. skills], null, null, null, null);
}
