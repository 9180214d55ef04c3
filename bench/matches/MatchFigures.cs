using Engine.Board;
using Engine.Board.Events;

namespace Bench.Matches;

/// <summary>Counts what a match is judged by, for both sides together where nothing else is said.</summary>
public sealed class MatchFigures
{
    private float _lastBallAction;
    private AthleteTeamSide? _side;
    private string? _dribbler;

    public MatchFigures(float secondsLeft) => _lastBallAction = secondsLeft;

    public static IReadOnlySet<AthleteActionType> Tackles { get; } = new HashSet<AthleteActionType>
    {
        AthleteActionType.TackleIntent, AthleteActionType.SlideTackleIntent, AthleteActionType.PressIntent,
    };

    public int HomeGoals => Goals.Count(goal => goal.Side == AthleteTeamSide.Home);

    public int AwayGoals => Goals.Count - HomeGoals;

    /// <summary>All goals in order, also those without a shot.</summary>
    public List<ScoredGoal> Goals { get; } = [];

    public List<PlayedShot> Shots { get; } = [];

    public List<PlayedPass> Passes { get; } = [];

    public int PossessionChanges { get; private set; }

    public Dictionary<AthleteActionType, (int Tried, int Won)> Challenges { get; } = Tackles.ToDictionary(t => t, _ => (0, 0));

    public int LooseBalls { get; private set; }

    public int LooseBallsHome { get; private set; }

    public int BallActions { get; private set; }

    /// <summary>The longest time without a pass, shot, tackle or dribble, in seconds.</summary>
    public float LongestGap { get; private set; }

    /// <summary>Seconds in gaps of more than 2.5 s.</summary>
    public float DullSeconds { get; private set; }

    /// <summary>From the first whistle until the player is free again; 0 where nobody waits for anything but the ball.</summary>
    public double RealSeconds { get; set; }

    /// <summary>How long the engine took for all that it was asked and told.</summary>
    public TimeSpan EngineTime { get; set; }

    /// <summary>How long the engine thought about each decision.</summary>
    public List<double> DecisionMs { get; } = [];

    /// <summary>Decisions that gave no action. There should be none.</summary>
    public List<string> FailedDecisions { get; } = [];

    /// <summary>Calls that the engine refused, though the pitch saw no reason. There should be none either.</summary>
    public List<string> Failures { get; } = [];

    /// <summary>For all outfield players together.</summary>
    public float WatchingSeconds { get; private set; }

    public List<int> PassDirections { get; } = [];

    public void Decision(GPEResult<AthleteAction> decision, AthleteData athlete, double ms)
    {
        DecisionMs.Add(ms);
        if (!decision.Ok)
        {
            FailedDecisions.Add($"{athlete}: {decision.Error.Message}");
        }
    }

    /// <summary>In how many of eight directions the holder can pass to somebody.</summary>
    public void Offers(int directions) => PassDirections.Add(directions);

    /// <summary>Somebody has stood and watched for a while.</summary>
    public void Watch(float seconds) => WatchingSeconds += seconds;

    public void Failure(GPEError error)
    {
        if (error.Code != GPEErrorCode.ActionOnCooldown)
        {
            Failures.Add(error.Message);
        }
    }

    public void Pass(PlayedPass pass, float secondsLeft)
    {
        Passes.Add(pass);
        BallAction(secondsLeft);
    }

    public void Shot(PlayedShot shot, float secondsLeft)
    {
        Shots.Add(shot);
        BallAction(secondsLeft);
    }

    /// <summary>What has become of the last shot.</summary>
    public void ShotEnds(ShotResult result) => Shots[^1].Result = result;

    /// <summary>What has become of the last pass.</summary>
    public void PassEnds(PassResult result) => Passes[^1].Result = result;

    public void Challenge(IntentChallengeAttemptEvent attempt)
    {
        var (tried, won) = Challenges[attempt.ActionType];
        Challenges[attempt.ActionType] = (tried + 1, attempt.State == ChallengedEventState.Won ? won + 1 : won);
        BallAction(attempt.SecondsLeft);
    }

    /// <summary>However far somebody runs with the ball, it is one dribble.</summary>
    public void Dribble(string athleteId, float secondsLeft)
    {
        BallActions += _dribbler == athleteId ? 0 : 1;
        _dribbler = athleteId;
        Gap(secondsLeft);
    }

    public void PickedUp(AthleteTeamSide side)
    {
        LooseBalls++;
        LooseBallsHome += side == AthleteTeamSide.Home ? 1 : 0;
    }

    public void Goal(AthleteTeamSide side, float secondsLeft)
    {
        // A ball can also be carried over the line.
        if (Shots.LastOrDefault() is { Result: ShotResult.Missed } shot && shot.Side == side)
        {
            shot.Result = ShotResult.Goal;
        }

        var lead = HomeGoals - AwayGoals;
        Goals.Add(new ScoredGoal(side, secondsLeft, side == AthleteTeamSide.Home ? lead : -lead));
    }

    /// <summary>Who has the ball now. A ball that nobody has changes no side.</summary>
    public void Holder(AthleteTeamSide side)
    {
        PossessionChanges += _side is not null && _side != side ? 1 : 0;
        _side = side;
    }

    public void End() => Gap(secondsLeft: 0);

    private void BallAction(float secondsLeft)
    {
        BallActions++;
        _dribbler = null;
        Gap(secondsLeft);
    }

    private void Gap(float secondsLeft)
    {
        const float Dull = 2.5f;

        var gap = _lastBallAction - secondsLeft;
        LongestGap = MathF.Max(LongestGap, gap);
        DullSeconds += gap > Dull ? gap : 0;
        _lastBallAction = secondsLeft;
    }
}
