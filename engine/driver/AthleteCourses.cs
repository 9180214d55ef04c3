/*
 * Plays each athlete's action as a lazy sequence in which one yielded Pause stands for one step of
 * the match. HeadlessMatch asks for a course after a decision, advances it, and then lets
 * SeizeChance replace it with a pick-up or a steal. A kick draws others in: Play sets them
 * watching, Answer sends them running and lists their touches, and HeadlessMatch brings each due
 * touch back to Touch. The courses share the ball, its holder and the flags on PitchAthlete.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Driver;

/// <summary>What each action looks like in time, from the first movement to the contact and the recovery.</summary>
internal sealed class AthleteCourses(HeadlessMatch match)
{
    private const float Step = HeadlessMatch.StepSeconds;
    private const float IdleSeconds = 0.2f;

    private PitchBall Ball => match.Ball;

    private bool IsBallFree => match.Board.Ball.State == BallState.Loose && !Ball.IsMoving;

    /// <summary>
    /// Kick and Tackle are plain methods, so they report to the engine while this call runs; Move
    /// and Stand are iterators and do nothing until first advanced. Pass speed follows from the
    /// distance at this moment. A type without a case just stands.
    /// </summary>
    public IEnumerable<Pause> Of(PitchAthlete athlete, AthleteAction action) => action.Type switch
    {
        AthleteActionType.Walk or AthleteActionType.Run or AthleteActionType.Sprint or AthleteActionType.Nitro => Move(athlete, action),
        AthleteActionType.PassGroundedIntent or AthleteActionType.PassLoftedIntent =>
            Kick(athlete, action, PitchPace.PassContact, PitchPace.Pass(Vector2.Distance(athlete.Position, action.To))),
        AthleteActionType.ShotGroundedIntent or AthleteActionType.ShotLoftedIntent =>
            Kick(athlete, action, PitchPace.ShotContact, PitchPace.Shot),
        AthleteActionType.TackleIntent or AthleteActionType.SlideTackleIntent => Tackle(athlete, action),
        _ => Stand(athlete),
    };

    public IEnumerable<Pause> Stand(PitchAthlete athlete)
    {
        for (var left = IdleSeconds; left > 0; left -= Step)
        {
            athlete.Face(Ball.Position, PitchPace.KickTurn * Step / 2);
            yield return default;
        }
    }

    /// <summary>What athletes do without a decision: they take a ball that lies near, and press a holder beside whom they run.</summary>
    public void SeizeChance(PitchAthlete athlete)
    {
        const float MovingReach = 1;

        // Athletes in a kick, a reaction or a challenge are not free; a new course here would cut
        // theirs short.
        if (!athlete.IsFree)
        {
            return;
        }

        if (IsBallFree)
        {
            var reach = athlete.IsRunning ? MovingReach : PitchPace.PickUpReach;
            if (Vector2.Distance(athlete.Position, Ball.Position) < reach)
            {
                athlete.Begin(PickUp(athlete), isFree: false);
            }

            return;
        }

        // Seconds in a row spent beside the holder: one step that fails CanSteal sets it back to
        // 0. A positive trigger is thus reached only when CanSteal has just found a holder, so
        // Holder is not null below.
        athlete.BesideHolder = CanSteal(athlete) ? athlete.BesideHolder + Step : 0;
        if (athlete.BesideHolder >= PitchPace.StealTrigger)
        {
            athlete.Begin(Steal(athlete, match.Holder!), isFree: false);
        }
    }

    /// <summary>An athlete meets the ball on its way; true when that ends the flight.</summary>
    public bool Touch(BallTouch touch)
    {
        var (athlete, intent, _) = touch;
        // Read before the report, which can stop the ball and put everybody in place.
        var start = Ball.Start;
        if (match.Collide(intent) is null)
        {
            return false;
        }

        // The goalkeeper cases must come before the general Deflect. A ball that has flown at
        // least CatchDistance is caught; a closer one bounces off. A cone of 80 degrees bends the
        // bounce by up to 40 to either side, and 360 allows any direction.
        switch (intent.OutcomeType)
        {
            case BoardActionOutcomeType.Deflect
                when athlete.Data.IsGoalie && Vector2.Distance(start, Ball.Position) >= PitchPace.CatchDistance:
                match.Hold(athlete);
                break;
            case BoardActionOutcomeType.Deflect when athlete.Data.IsGoalie:
                match.Rebound(Vector2Extensions.LookAtWorldAngle((int)athlete.Facing), 80, 5, 8);
                break;
            case BoardActionOutcomeType.Deflect when intent.ActionType == AthleteActionType.InterceptShotIntent:
                match.Rebound(Vector2Extensions.LookAtWorldAngle((int)athlete.Facing), 360, 8, 14);
                break;
            case BoardActionOutcomeType.Deflect:
                match.Rebound(Vector2Extensions.LookAtWorldAngle((int)athlete.Facing), 140, 4, 8);
                break;
            case BoardActionOutcomeType.Crossbar:
                match.Rebound((start - Ball.Position).Normalize(1), 80, 4, 8);
                break;
        }

        athlete.Rest();
        return true;
    }

    private IEnumerable<Pause> Move(PitchAthlete athlete, AthleteAction action)
    {
        match.Execute(action);
        // Exhaustion is tested first, so it overrides the pace asked for. The last arm means
        // Nitro, since Of sends no other type here.
        var speed = action.Type switch
        {
            _ when action.Gestures.Contains(AthleteGestureType.Exhausted) => PitchPace.Exhausted,
            AthleteActionType.Walk => PitchPace.Walk,
            AthleteActionType.Run => PitchPace.Run,
            AthleteActionType.Sprint => PitchPace.Sprint,
            _ => PitchPace.Nitro,
        };

        athlete.IsRunning = true;
        // The holder is checked anew at each step, so gaining or losing the ball on the way
        // changes the speed at once.
        while (!athlete.MoveTo(action.To, match.Holder == athlete ? speed * PitchPace.WithBall : speed))
        {
            yield return default;
        }
    }

    private IEnumerable<Pause> Kick(PitchAthlete athlete, AthleteAction action, float contact, float speed)
    {
        var events = match.Holder == athlete ? match.Execute(action) : null;
        return events?.OfType<IntentChallengeInvokeEvent>().FirstOrDefault() is { } kick
            ? Play(athlete, action, kick, events, contact, speed)
            : Stand(athlete);
    }

    /// <summary>Turns, kicks and recovers. The engine knows of the ball in flight from the moment at which the kick begins.</summary>
    private IEnumerable<Pause> Play(
        PitchAthlete athlete, AthleteAction action, IntentChallengeEvent intent, List<BoardEvent> events, float contact, float speed)
    {
        // Decide starts this course as free, so the flag is cleared on the first step; otherwise
        // SeizeChance could interrupt the kick.
        athlete.IsFree = false;
        match.Collide(intent);
        // The kick's own events already hold the reactions of the others. They only watch until
        // the release, so nobody runs before the ball is struck.
        var answers = events.OfType<IntentChallengeEvent>().Where(e => e.AthleteId != athlete.Id).ToList();
        foreach (var answer in answers)
        {
            match.Find(answer.AthleteId).Begin(Await(match.Find(answer.AthleteId)), isFree: false);
        }

        while (!athlete.Face(action.To, PitchPace.KickTurn * Step))
        {
            yield return default;
        }

        for (var left = contact; left > 0; left -= Step)
        {
            yield return default;
        }

        // Answer is an argument, so it runs before Release and measures from the ball at the foot.
        // The RunTo courses it starts read the flight only when first advanced, once the ball is
        // moving; otherwise their loop would end at once.
        match.Release(action.To, speed, Answer(answers, action.To, speed));
        for (var left = PitchPace.KickRecovery; left > 0; left -= Step)
        {
            yield return default;
        }
    }

    /// <summary>Sends everybody who reacts to the ball on their way, and tells who will touch it when.</summary>
    private List<BallTouch> Answer(List<IntentChallengeEvent> answers, Vector2 target, float speed)
    {
        const float KeeperSpeed = 10;

        var touches = new List<BallTouch>();
        var flightSeconds = Vector2.Distance(Ball.Position, target) / speed;
        // Others must touch at least one step before the receiver, or he would get the ball first.
        // With a flight of 1 s and, say, a ReceiveContact of 0.1 s, he touches at 0.9 s and they
        // by about 0.883 s.
        var lastSeconds = flightSeconds - PitchPace.ReceiveContact - Step;
        foreach (var answer in answers)
        {
            var athlete = match.Find(answer.AthleteId);
            if (answer is IntentChallengeResolveEvent)
            {
                touches.Add(new BallTouch(athlete, answer, MathF.Max(Step, flightSeconds - PitchPace.ReceiveContact)));
                athlete.Begin(RunTo(athlete, answer.ActionTo, PitchPace.Receive), isFree: false);
                continue;
            }

            var isKeeper = answer.ActionType is AthleteActionType.GoalieInterceptShotIntent or AthleteActionType.GoalieInterceptPassIntent;
            // A goalkeeper goes to the engine's point, and his time is capped at lastSeconds, so a
            // save that is won gets its touch. For the others, point and time come from where they
            // stand on the pitch.
            var (point, seconds) = isKeeper
                ? (answer.ActionTo, MathF.Min(lastSeconds, Vector2.Distance(Ball.Position, answer.ActionTo) / speed))
                : Meet(athlete.Position, target, speed);
            // Losers run too, but get no touch. The float.MaxValue from Meet fails the second
            // test, so a won interception without a meeting point is left out as well.
            if (answer.State == ChallengedEventState.Won && seconds <= lastSeconds)
            {
                touches.Add(new BallTouch(athlete, answer, seconds));
            }

            athlete.Begin(RunTo(athlete, point, isKeeper ? KeeperSpeed : PitchPace.Intercept), isFree: false);
        }

        return touches;
    }

    /// <summary>Where and when an athlete first gets to the ball on its way; at the target and never when the ball is too fast.</summary>
    private (Vector2 Point, float Seconds) Meet(Vector2 from, Vector2 target, float speed)
    {
        const float Stride = 0.5f;

        var way = target - Ball.Position;
        var length = way.Length();
        // Takes the first point that the athlete reaches no later than the ball. With, say, a ball
        // speed of 12, an intercept speed of 6 and a reach of 1, the ball is 6 along after 0.5 s,
        // so he may start up to 4 away from there. A length of 0 skips the loop and its division.
        for (var passed = Stride; passed < length; passed += Stride)
        {
            var point = Ball.Position + (way * (passed / length));
            if (Vector2.Distance(from, point) - PitchPace.Reach <= PitchPace.Intercept * passed / speed)
            {
                return (point, passed / speed);
            }
        }

        return (target, float.MaxValue);
    }

    /// <summary>Watches the ball until it has been kicked.</summary>
    private IEnumerable<Pause> Await(PitchAthlete athlete)
    {
        for (var flight = Ball.Flight; flight == Ball.Flight;)
        {
            athlete.Face(Ball.Position, PitchPace.KickTurn * Step / 2);
            yield return default;
        }
    }

    /// <summary>Runs to where the ball is expected, and waits there while it is on its way.</summary>
    private IEnumerable<Pause> RunTo(PitchAthlete athlete, Vector2 point, float speed)
    {
        for (var flight = Ball.Flight; flight == Ball.Flight && Ball.IsMoving;)
        {
            athlete.MoveTo(point, speed);
            yield return default;
        }
    }

    private IEnumerable<Pause> Tackle(PitchAthlete athlete, AthleteAction action)
    {
        // One challenge at a time: a second contact would find the first one's already settled.
        if (match.Holder is not { IsChallenged: false } holder || holder.Data.Side == athlete.Data.Side)
        {
            return Stand(athlete);
        }

        var attempt = match.Execute(action)?.OfType<IntentChallengeAttemptEvent>().FirstOrDefault();
        return attempt is null ? Stand(athlete) : Challenge(athlete, holder, attempt);
    }

    private IEnumerable<Pause> Steal(PitchAthlete athlete, PitchAthlete holder)
    {
        athlete.BesideHolder = 0;
        for (var left = PitchPace.StealPreparation; left > 0; left -= Step)
        {
            athlete.MoveTo(holder.Position, PitchPace.Run);
            yield return default;
            if (match.Holder != holder)
            {
                yield break;
            }
        }

        // A holder who has meanwhile begun a kick or been challenged is not free and cannot be
        // pressed. A press that comes to nothing still costs StealDuration.
        var isBeside = Vector2.Distance(athlete.Position, holder.Position) <= PitchPace.StealFar && holder.IsFree;
        var attempt = isBeside
            ? match.Collide(AthleteActionType.PressIntent, athlete)?.OfType<IntentChallengeAttemptEvent>().FirstOrDefault()
            : null;
        foreach (var pause in attempt is null ? Wait(PitchPace.StealDuration) : Challenge(athlete, holder, attempt))
        {
            yield return pause;
        }
    }

    /// <summary>Two athletes and one ball. The contact is always reported: an open challenge would let every later tackle miss.</summary>
    private IEnumerable<Pause> Challenge(PitchAthlete athlete, PitchAthlete holder, IntentChallengeAttemptEvent attempt)
    {
        var isWon = attempt.State == ChallengedEventState.Won;
        athlete.IsFree = false;
        // The outcome is known before the contact, so the holder's pause can be set at once.
        // IsChallenged then keeps Tackle from opening a second challenge.
        holder.Begin(Wait(isWon ? PitchPace.BallLost : PitchPace.BallKept), isFree: false);
        holder.IsChallenged = true;

        for (var left = PitchPace.TackleApproach; left > 0; left -= Step)
        {
            athlete.MoveTo(holder.Position, PitchPace.Nitro);
            yield return default;
        }

        match.Collide(attempt);
        // The ball bounces on in the direction from tackler to holder. This follows the report,
        // because a report that resets play clears the flight.
        if (attempt.OutcomeType == BoardActionOutcomeType.Deflect)
        {
            match.Rebound((holder.Position - athlete.Position).Normalize(1), 80, 2, 7);
        }

        // TackleWon and TackleMissed count from the start of the challenge, so the approach
        // already spent is taken off.
        foreach (var pause in Wait((isWon ? PitchPace.TackleWon : PitchPace.TackleMissed) - PitchPace.TackleApproach))
        {
            yield return pause;
        }
    }

    private IEnumerable<Pause> PickUp(PitchAthlete athlete)
    {
        const float Speed = 10;

        while (IsBallFree && !athlete.MoveTo(Ball.Position, Speed))
        {
            yield return default;
        }

        // The loop also ends when somebody else gets the ball, so this is tested again before the
        // pick-up is reported.
        if (IsBallFree && match.Collide(AthleteActionType.PickupBall, athlete) is not null)
        {
            foreach (var pause in Wait(IdleSeconds))
            {
                yield return pause;
            }
        }
    }

    private bool CanSteal(PitchAthlete athlete)
    {
        if (match.Holder is not { IsRunning: true, IsFree: true } holder || holder.Data.Side == athlete.Data.Side)
        {
            return false;
        }

        // The ball is where the last step left it, as it moves after the athletes. Being too near
        // fails just as being too far does.
        var distance = Vector2.Distance(athlete.Position, Ball.Position);
        return distance >= PitchPace.StealNear && distance <= PitchPace.StealFar;
    }

    private static IEnumerable<Pause> Wait(float seconds)
    {
        for (var left = seconds; left > 0; left -= Step)
        {
            yield return default;
        }
    }
}
