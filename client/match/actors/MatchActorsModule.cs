/*
 * Joins the rules of the match to the athletes and the ball on the pitch. OnInit builds the helper
 * parts, InitActorsForMatch empties the shared state and has the athletes made, and StartActors
 * and StopActors open and close play. Orders go outward as broadcast events or as actions kept in
 * AthleteActions; reports come back through PitchReports to the match, its timer and the server.
 * Questions about places and states are broadcast too, and the answer is read from the event
 * itself. The flags and pending answers in MatchActorsData are shared with the helpers, so
 * changing them here changes what those let through.
 */
using System.Numerics;
using Client.Core;
using Client.Core.Controllers;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Match.Actors.Ball;
using Client.Match.Actors.Ui;
using Client.Match.Bridge;
using Client.Match.Field;
using Client.Match.Input;
using Client.Match.Presentation.Cameras;
using Client.Match.Setup;
using Client.Match.Tutorial;
using Client.Ui.Sound;

namespace Client.Match.Actors;

/// <summary>
/// Stands between the match engine, which decides and resolves, and the athletes and the ball on the pitch, which play what was decided.
/// </summary>
[RegisteredAs<IMatchActorsModule>]
public sealed class MatchActorsModule(BaseClient client)
    : BaseModule<MatchActorsData>(client), IMatchActorsModule, IMatchActorsModuleInternal, IMatchStateController
{
    [Neighbour] private readonly IEngineHandler _engine = null!;
    [Neighbour] private readonly IMatchModule _matchModule = null!;
    [Neighbour] private readonly IFieldModule _fieldModule = null!;
    [Neighbour] private readonly IMatchCameraModule _matchCamera = null!;
    [Neighbour] private readonly IPlayerActionModule _playerActionModule = null!;
    [Neighbour] private readonly ISoundPlayerModule _soundModule = null!;
    [Neighbour] private readonly ISkillsDataProvider _skillDataProvider = null!;
    [Neighbour] private readonly IMatchActorsUIModule _matchActorsUI = null!;
    [Neighbour] private readonly IAthletesProviderModule _athletesProvider = null!;
    [Neighbour] private readonly IActionFactory _actionFactory = null!;
    [Neighbour] private readonly IMatchTutorialModule _matchTutorial = null!;
    /// <summary>
    /// From here down to the reports, the parts are made in OnInit and are null before it. A member
    /// that passes its call on to one of them must not be used earlier.
    /// </summary>
    private AverageDeltaTimeCalculator _averageDeltaTimeCalculator = null!;
    private BallInterceptionCalculator _ballInterceptionCalculator = null!;
    private AthleteActions _actions = null!;
    private AthleteRelay _relay = null!;
    private SelectedAthlete _selected = null!;
    private MatchEndAnimations _endAnimations = null!;
    private PlayWatch _watch = null!;
    private ActorCreator _creator = null!;
    private PitchReports _reports = null!;

    public float AverageDeltaTime => _averageDeltaTimeCalculator.AverageDeltaTime;

    /// <summary>
    /// Unseeded only until InitActorsForMatch puts in a generator with the board's seed. Whoever
    /// keeps a reference from before that goes on drawing from the old one.
    /// </summary>
    public Random Chance { get; private set; } = new();

    public bool IsKickOffState => _matchModule.IsKickOffState;

    public bool IsFreePlay => _matchModule.IsFreePlay;

    public bool IsBallLoose => _matchModule.IsBallLoose;

    public bool IsBallInTransition => _matchModule.IsBallInTransition;

    public bool IsMoveSkillActive => _relay.IsMoveSkillActive;

    public override void OnInit()
    {
        // A component in the world, not a plain object, and the interception calculator below
        // takes it as an argument, so it has to come first.
        _averageDeltaTimeCalculator = _client.World.Create(nameof(AverageDeltaTimeCalculator)).AddComponent<AverageDeltaTimeCalculator>();
        _ballInterceptionCalculator = new BallInterceptionCalculator(_averageDeltaTimeCalculator, _client.World.Space);
        // The order counts from here: the relay takes the actions, and the selection takes both.
        // Moved up, a part would be handed null.
        _actions = new AthleteActions(_client);
        // The relay gets StartAction rather than only the action store, so that an action it
        // starts also reaches the direction indicator.
        _relay = new AthleteRelay(_client, _actions, Broadcaster, StartAction);
        _selected = new SelectedAthlete(_client, _actions, _relay, Broadcaster);
        _endAnimations = new MatchEndAnimations(_client, _actions, Broadcaster);
        _watch = new PlayWatch(_client, this, _actions, _relay);
        _creator = new ActorCreator(_client, this, _actions);
        _reports = new PitchReports(_client);
    }

    public Task InitActorsForMatch()
    {
        // Answers and athletes of an earlier match go before new athletes are made; cleared
        // afterwards, the new registrations would be lost with them.
        _moduleData.ResponseActions.Clear();
        _moduleData.ReceiveAction = null;
        _actions.UnregisterAll();

        // The match's own: with the same moves of the user it can be played again.
        Chance = new Random(_engine.Control.Board.Rng.Seed);
        // Comes after the new Chance, so that anything drawn while athletes are made already comes
        // from the match's seed.
        return _creator.InitActorsForMatch();
    }

    public Task IntroduceNewActors(IReadOnlyList<string> athleteIds) => _creator.IntroduceNewActors(athleteIds);

    public void StartActors()
    {
        // Set before anything is decided: while this flag and StoppedByDebug are both false,
        // PitchReports drops the places of athletes, and PlayWatch only resets its counters.
        _moduleData.ActorsActivated = true;
        _moduleData.StoppedByDebug = false;
        // Decisions are asked for before StartActorsEvent tells the athletes that play has begun.
        _relay.DecideAll();
        Broadcaster.Broadcast(new SetBallCollisionRoutineEvent(Enabled: true));
        Broadcaster.Broadcast(new StartActorsEvent());
    }

    public void StopActors()
    {
        // Lowered first, so that whatever the following events set off already finds play at rest:
        // places are no longer passed to the board, and a loose ball is not taken for an out.
        _moduleData.ActorsActivated = false;
        _moduleData.ReceiveAction = null;
        _actions.ClearAll();
        Broadcaster.Broadcast(new StopBallEvent());

        // A shot that was on its way is over, and no other event tells what has become of it.
        _reports.OnInterceptSuccess();
        Broadcaster.Broadcast(new SetBallCollisionRoutineEvent(Enabled: false));
        Broadcaster.Broadcast(new ForceExitActorsEvent());
    }

    public void ShowGoal(TeamSide scoringSide) => Broadcaster.Broadcast(new GoalShownEvent(scoringSide));

    public void RepositionActors() => _creator.RepositionActors();

    public void StartAction(ActionViewData action)
    {
        // Stored first, then shown. Both overloads keep this pair together; calling the store
        // alone would leave the direction indicator at the previous action.
        _actions.Set(action);
        _selected.UpdateDirectionIndicator(action);
    }

    public void StartAction(ActionViewData action, Vector3 targetPosition)
    {
        _actions.Set(action, targetPosition);
        _selected.UpdateDirectionIndicator(action);
    }

    public void ForceExit(string athleteId) => Broadcaster.Broadcast(new ForceExitActorEvent(athleteId));

    public void ForceUpdate(string athleteId) => Broadcaster.Broadcast(new ForceUpdateActorEvent(athleteId));

    public ActionViewData? GetCurrentAction(string athleteId) => _actions.GetCurrentAction(athleteId);

    public StateActionData? GetActionStateData(string athleteId, ActionState state) => _actions.GetActionStateData(athleteId, state);

    /// <summary>
    /// Null in two cases: the athlete has no current action, or its parameters are of another type
    /// than T. Callers cannot tell the two apart.
    /// </summary>
    public T? GetStateParams<T>(string athleteId)
        where T : class => _actions.GetCurrentAction(athleteId)?.Parameters as T;

    public ExecuteActionOutcome ExecuteIntent(ActionViewData action, ActionState state) => _relay.ExecuteIntent(action, state);

    public ExecuteActionOutcome ExecuteAction(ActionViewData action, ActionState state) => _relay.ExecuteAction(action, state);

    public void CompleteAction(string athleteId, string? actionId) => _relay.CompleteAction(athleteId, actionId);

    public void RemoveAction(string athleteId, string? actionId) => _actions.RemoveAction(athleteId, actionId);

    public void ClearAction(string athleteId) => _actions.ClearAction(athleteId);

    /// <summary>
    /// To be called once a step, because PlayWatch adds the step's time at each call. Called twice
    /// a step, a patience of 0.5 seconds would run out after 0.25.
    /// </summary>
    public void WatchPlay(GBMatchBallActor ball) => _watch.Look(ball);

    public void SelectTeammate(string athleteId, float delay) => _selected.SelectTeammate(athleteId, delay);

    public void SelectOpponent(string athleteId) => Broadcaster.Broadcast(new SetOpponentBallOwnerEffectEvent(IsActive: true, athleteId));

    /// <summary>Takes the user's mark off one athlete.</summary>
    public void Deselect(string athleteId) => Broadcaster.Broadcast(new DeselectActorEvent(athleteId));

    public void DeselectOpponents() => Broadcaster.Broadcast(new SetOpponentBallOwnerEffectEvent(IsActive: false, AthleteId: null));

    public void DeselectAll(string? excludedAthleteId = null) => Broadcaster.Broadcast(new DeselectAllActorsEvent(excludedAthleteId));

    public void ShowNextSelectionTarget(string? athleteId) => Broadcaster.Broadcast(new NextSelectionTargetChangedEvent(athleteId));

    public void SetDirectionVector(Vector2 direction) => _selected.SetDirectionVector(direction);

    public Vector2 GetSelectedDMV() => Ask(new GetDMVForwardEvent()).Result;

    public WorldPositionData GetPositionData(string athleteId) => Ask(new GetWorldPositionForActorEvent(athleteId)).Result;

    public WorldPositionData GetBodyPartData(string athleteId, BodyPart bodyPart) =>
        Ask(new GetWorldPositionForBodyPartEvent(athleteId, bodyPart)).Result;

    public WorldPositionData GetBallPositionData() => Ask(new GetWorldPositionForBallEvent()).Result;

    public ActionState GetCurrentState(string athleteId) => Ask(new GetCurrentStateEvent(athleteId)).Result;

    /// <summary>
    /// Broadcasts one question per registered athlete, so the cost grows with their number. The
    /// result keeps the order of registration in the store, and is empty if no states are given.
    /// </summary>
    public List<string> GetAthletesWithState(params ReadOnlySpan<ActionState> states)
    {
        var found = new List<string>();
        foreach (var athlete in _actions.Athletes)
        {
            if (states.Contains(GetCurrentState(athlete)))
            {
                found.Add(athlete);
            }
        }

        return found;
    }

    /// <summary>
    /// Passed on only while athletes are active or stopped by the debug panel. The place becomes
    /// the closest tile and the heading a whole number from 0 to 359: -90 is reported as 270.
    /// </summary>
    public void UpdateAthleteWorldPosition(string athleteId, WorldPositionData place) =>
        _reports.UpdateAthleteWorldPosition(athleteId, place);

    public void UpdateBallPosition(Vector3 position) => _reports.UpdateBallPosition(position);

    /// <summary>
    /// Pauses the timer, waits for the golden moment to end, and only then has the goal handled, so
    /// the task may take a while. Without a last ball owner no goal handler is called.
    /// </summary>
    public Task ReportGoal() => _reports.ReportGoal();

    /// <summary>
    /// Ends a golden moment in each case, but looks for an out only while athletes are active.
    /// PlayWatch calls this as well, for a ball that is on its way to nobody.
    /// </summary>
    public void ReportBallLoose() => _reports.ReportBallLoose();

    public void SetGoalieSave(TeamSide side) => _reports.SetGoalieSave(side);

    public void ReportShot(TeamSide kickerSide) => _reports.ReportShot(kickerSide);

    public void OnInterceptSuccess() => _reports.OnInterceptSuccess();

    public void CheckForGoldenMoment(float distance, TeamSide side, float kickDelay) =>
        _reports.CheckForGoldenMoment(distance, side, kickDelay);

    public void CameraFollowBall() => _matchCamera.FollowBall();

    public void PlayCameraShake() => _matchCamera.PlayCameraShake();

    public void OnBallAttachedTo(string athleteId)
    {
        _matchCamera.FollowAthlete(athleteId);
        Broadcaster.Broadcast(new BallAttachedToActorEvent(athleteId));
    }

    /// <summary>
    /// Waits after each athlete, the last included: ten athletes with a delay of 0.2 seconds take
    /// about 2 seconds. The client's lifetime breaks it off, not the end of the match.
    /// </summary>
    public Task PlayEndMatchAnimations() => _endAnimations.PlayEndMatchAnimations(_client.Lifetime);

    public void OnMathEndPlayed(string athleteId) => StartAction(_actionFactory.Create(ActionState.MatchEnd, athleteId));

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state is MatchState.MatchEnd or MatchState.MatchCutscene)
        {
            // Drops a pending selection in both states; otherwise a delayed one could still give
            // an athlete to the user after the end.
            _selected.Cancel();
        }

        if (state == MatchState.MatchCutscene)
        {
            // Not yet at MatchEnd: PlayEndMatchAnimations goes through the registered athletes,
            // and would find nobody.
            _actions.UnregisterAll();
            _moduleData.ReceiveAction = null;
            Broadcaster.Broadcast(new ExitingMatchEvent());
        }

        return Task.CompletedTask;
    }

    public string? GetAthleteWithBall() => _matchModule.GetBallData().HolderID;

    /// <summary>
    /// Known only while a receiving action is noted; StopActors and the cutscene clear it, and then
    /// this is null.
    /// </summary>
    public string? GetBallReceiver() => _moduleData.ReceiveAction?.AthleteID;

    public string? GetSelectedAthlete() => _selected.ID;

    public AthleteModel? GetAthleteData(string athleteId) => _matchModule.GetAthleteData(athleteId);

    /// <summary>
    /// An id without athlete data counts as allowed, since a missing role is not the goalkeeper's.
    /// </summary>
    public bool IsGoalAllowed(string athleteId) => _matchModule.GetAthleteData(athleteId)?.Role != AthleteRole.Goalkeeper;

    public ActionViewData GetStealAction(string athleteId, Vector2 target) => _matchModule.GetStealAction(athleteId, target);

    /// <summary>
    /// Looks for the current action's skill among the athlete's own, then takes the duration of the
    /// level the athlete has in it. Without an action, a matching skill, data for that level or a
    /// duration above zero, the result is 1. A level with duration 2.5 gives 2.5, one with 0 gives
    /// 1.
    /// </summary>
    public float GetAthleteSkillDuration(string athleteId)
    {
        const float PlainDuration = 1f;
        var skillId = _actions.GetCurrentAction(athleteId)?.GPEAction?.Id;
        if (_matchModule.GetAthleteData(athleteId)?.Skills.FirstOrDefault(skill => skill.Id == skillId) is not { } skill)
        {
            return PlainDuration;
        }

        return _skillDataProvider.GetSkillData(skillId)?.Levels.GetValueOrDefault(skill.Level) is { Duration: > 0f } level
            ? level.Duration
            : PlainDuration;
    }

    public BallInterception GetInterceptionPointAndTime(Vector3 ballPosition, Vector3 interceptorPosition, BallMovementData ballMovement) =>
        _ballInterceptionCalculator.GetInterceptionPointAndTime(ballPosition, interceptorPosition, ballMovement);

    public Vector2Int GetClosestTileTo(Vector3 position) => _fieldModule.GetClosestTileToPosition(position);

    public Vector3 GetTilePosition(Vector2Int tile) => _fieldModule.GetPositionOfTile(tile);

    public float GetDistanceBetweenTiles() => _fieldModule.GetDistanceBetweenTiles();

    public float GetGateHeight() => _fieldModule.GetGateHeight();

    public bool IsGateTile(Vector2Int tile) => _fieldModule.IsGateTile(tile);

    public WorldPositionData GetFieldAnchor(FieldAnchorType type) => _fieldModule.GetFieldAnchor(type);

    public WorldPositionData GetAnchorWorldData(FieldAnchorType type) => GetFieldAnchor(type);

    public WorldPositionData GetGoalTarget(Vector2Int tile, ShotLayer layer, TeamSide gateOwner) =>
        _fieldModule.GetGoalTarget(tile, layer, gateOwner);

    /// <summary>
    /// Takes the gate's owner before the layer, whereas GetGoalTarget and the field module take the
    /// layer first.
    /// </summary>
    public WorldPositionData GetCrossbarTarget(Vector2Int tile, TeamSide gateOwner, ShotLayer layer) =>
        _fieldModule.GetCrossbarTarget(tile, layer, gateOwner);

    /// <summary>
    /// While athletes are inactive the call is dropped, not remembered, whether it allows or
    /// forbids. A caller who needs it then has to repeat it after StartActors.
    /// </summary>
    public void AllowPlayerMove(bool isAllowed)
    {
        if (_moduleData.ActorsActivated)
        {
            _playerActionModule.SetMoveAllowed(isAllowed);
        }
    }

    public bool CanStart(ActionState state) => _matchTutorial.IsStateAllowed(state);

    public void PlaySound(BaseSoundDesign sound) => _soundModule.Play(sound);

    /// <summary>
    /// An athlete without data is shown at level 1.
    /// </summary>
    public void UpdatePointer(string athleteId, TeamSide side) =>
        _matchActorsUI.UpdatePointer(athleteId, side, _matchModule.GetAthleteData(athleteId)?.Level ?? 1);

    public void HidePointer(TeamSide side) => _matchActorsUI.HidePointer(side);

    public void CheckStaminaView() => _matchActorsUI.CheckStaminaView();

    /// <summary>
    /// Hands over the match's Chance, so that the choice of clip can be repeated with the seed.
    /// Null if the athlete is unknown.
    /// </summary>
    public string? GetIdleBreakClip(string athleteId, bool hasBall) => _matchModule.GetAthleteData(athleteId) is { } athlete
        ? _athletesProvider.GetIdleBreakClip(athlete.TemplateID, hasBall, Chance)
        : null;

    /// <summary>
    /// Whoever knows the answer must write it into the event before Broadcast returns, because the
    /// caller reads Result straight afterwards. If nobody answers, Result keeps its default, such
    /// as a zero vector for the direction, which looks like a real answer.
    /// </summary>
    private T Ask<T>(T question)
    {
        Broadcaster.Broadcast(question);
        return question;
    }
}
