using Client.Core;
using Client.Match.Actors.Ball;
using Client.Match.Actors.States;
using Client.Match.Field;

namespace Client.Match.Actors;

/// <summary>
/// The parent of all athletes on the pitch, and of the ball. It lives for one match, and with it goes everything below it.
/// </summary>
public sealed class GBRootActors : BaseSceneBehaviour<IMatchActorsModuleInternal>, IExternalStateProvider
{
    private readonly Dictionary<string, GBMatchAthleteActor> _athleteActors = [];
    private GBMatchBallActor? _ballActor;
    private AthleteTurns? _turns;

    public void SetBall(GBMatchBallActor ball)
    {
        _ballActor = ball;
        ball.SceneObject.SetParent(SceneObject);
        ball.SetBallRoot(this);

        // Only now: the ball moves before the athletes do.
        _turns = SceneObject.AddComponent<AthleteTurns>();
        _turns.Moved += athletes =>
        {
            var (holder, selected) = (_module.GetAthleteWithBall(), _module.GetSelectedAthlete());
            AthleteSpacing.Update(athletes, ball, athlete => athlete.ID == holder || athlete.ID == selected);
        };
    }

    public T? GetState<T>(string athleteId)
        where T : class, IExternalState => _athleteActors.GetValueOrDefault(athleteId)?.GetState<T>();

    protected override void ManagedAwake()
    {
        SubscribeToEvent<ExitingMatchEvent>(_ => Exit());
        SubscribeToEvent<AddActorEvent>(Add);
        SubscribeToEvent<InitActorsEvent>(_ => InitAll());
        SubscribeToEvent<InitActorEvent>(e => _athleteActors.GetValueOrDefault(e.Id)?.InitStates(this));
        SubscribeToEvent<GetCurrentStateEvent>(e =>
            e.Result = _athleteActors.GetValueOrDefault(e.ActorID)?.CurrentState?.State ?? ActionState.None);
    }

    protected override void Update()
    {
        if (_ballActor is { } ball)
        {
            _module.WatchPlay(ball);
        }
    }

    private void Add(AddActorEvent added)
    {
        _athleteActors.Add(added.ActorID, added.Actor);
        _turns!.Athletes.Add(added.Actor);
        added.Actor.SetBallReference(_ballActor!);
        added.Actor.SceneObject.SetParent(SceneObject);
    }

    private void InitAll()
    {
        foreach (var actor in _athleteActors.Values)
        {
            actor.InitStates(this);
        }
    }

    private void Exit()
    {
        UnsubscribeFromEvents();
        SceneObject.Destroy();
    }
}
