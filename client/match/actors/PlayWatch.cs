using Client.Core;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;

namespace Client.Match.Actors;

/// <summary>
/// Finds what would stop a match for good: a ball that never arrives, and athletes who have nothing to do. It acts only when
/// something has been so for a while; in normal play it never does.
/// </summary>
internal sealed class PlayWatch(BaseClient client, MatchActorsModule module, AthleteActions actions, AthleteRelay relay)
    : ClientPart(client)
{
    private const float LungePatience = 0.15f;
    private const float BallPatience = 0.5f;
    private const float IdlePatience = 0.25f;
    private const float KickOffPatience = 1f;

    private readonly MatchActorsData _moduleData = client.GetRecord<MatchActorsData>();
    [Neighbour] private readonly IMatchModule _matchModule = null!;
    private readonly Dictionary<string, float> _idleSeconds = [];
    private float _lungeSeconds;
    private float _strandedSeconds;
    private float _unclaimedSeconds;
    private float _kickOffSeconds;

    /// <summary>Once a step.</summary>
    public void Look(GBMatchBallActor ball)
    {
        if (!_moduleData.ActorsActivated)
        {
            _strandedSeconds = _unclaimedSeconds = _kickOffSeconds = 0f;
            _idleSeconds.Clear();
            return;
        }

        LookAtLunge();
        var isResting = !ball.IsMoving() && !ball.IsBouncing();
        var isLying = isResting && ball.IsFree();
        if (HasLasted(ref _strandedSeconds, isResting && _matchModule.IsBallInTransition && !IsAnybodyAtBall(), BallPatience))
        {
            Tell("the ball is on its way to nobody");

            // Perhaps it has never left the foot.
            ball.DetachBallFromAthlete();
            module.ReportBallLoose();
        }

        if (HasLasted(ref _unclaimedSeconds, isLying && _matchModule.GetBallData().HolderID is not null && !IsAnybodyAtBall(), BallPatience))
        {
            Tell("the ball lies there although somebody has it");
            module.Broadcaster.Broadcast(new ReparentBallEvent(_matchModule.GetBallData().HolderID!, ball));
        }

        if (_matchModule.IsKickOffState)
        {
            LookAtKickOff();
        }
        else
        {
            _kickOffSeconds = 0f;
            LookForIdlers();
        }
    }

    /// <summary>Play goes on, but whatever has stopped it is a fault.</summary>
    private void Tell(string what) => _client.Failures.Report(nameof(PlayWatch), new InvalidOperationException(what));

    private bool HasLasted(ref float seconds, bool isSo, float patience)
    {
        seconds = isSo ? seconds + _client.World.Time.DeltaTime : 0f;
        if (seconds < patience)
        {
            return false;
        }

        seconds = 0f;
        return true;
    }

    private bool IsAnybodyAtBall()
    {
        foreach (var athlete in actions.Athletes)
        {
            if (module.GetCurrentState(athlete) is ActionState.Pass or ActionState.Kick or ActionState.ReceivePass or ActionState.Intercept
                or ActionState.GKSave or ActionState.PickUpBall)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Before a kick-off, athletes decide only once. If the holder has nothing to do after that, all would wait for him.</summary>
    private void LookAtKickOff()
    {
        var holder = _matchModule.GetBallData().HolderID;
        var isWaiting = holder is not null && !relay.IsUsers(holder) && IsAtLeisure(holder);
        if (HasLasted(ref _kickOffSeconds, isWaiting, KickOffPatience))
        {
            relay.Decide(holder!);
        }
    }

    private void LookForIdlers()
    {
        foreach (var athlete in actions.Athletes)
        {
            var seconds = _idleSeconds.GetValueOrDefault(athlete);
            var isIdle = !relay.IsUsers(athlete) && actions.GetCurrentAction(athlete) is null && IsAtLeisure(athlete);
            if (HasLasted(ref seconds, isIdle, IdlePatience))
            {
                Tell($"{athlete} has nothing to do");
                relay.Decide(athlete);
            }

            _idleSeconds[athlete] = seconds;
        }
    }

    /// <summary>A lunge that cannot begin would keep the user's athlete from running until it can.</summary>
    private void LookAtLunge()
    {
        var user = module.GetSelectedAthlete();
        var isWaiting = user is not null
            && actions.GetCurrentAction(user)?.State is ActionState.Tackle or ActionState.SlidingTackle
            && IsAtLeisure(user);
        if (HasLasted(ref _lungeSeconds, isWaiting, LungePatience))
        {
            actions.ClearAction(user!);
        }
    }

    private bool IsAtLeisure(string athlete) =>
        module.GetCurrentState(athlete) is ActionState.None or ActionState.Idle or ActionState.Move;
}
