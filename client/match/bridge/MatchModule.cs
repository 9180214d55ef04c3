using System.Numerics;
using Client.Core;
using Client.Core.Controllers;
using Client.Core.Tools;
using Client.Match.Setup;
using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots;

namespace Client.Match.Bridge;

/// <summary>
/// Stands between the pitch and the match engine: it asks the engine what athletes do, has it carry that out, and passes on what comes of
/// it.
/// </summary>
[RegisteredAs<IMatchModule>]
public sealed class MatchModule(BaseClient client) : BaseModule<MatchData>(client), IMatchModule, IMatchModuleInternal
{
    [Neighbour] private readonly IEngineHandler _engine = null!;
    [Neighbour] private readonly IBoardProvider _boards = null!;
    [Neighbour] private readonly IGPEEventsController _events = null!;
    [Neighbour] private readonly IActionFactory _actions = null!;
    private MatchBoard _board = null!;
    private EngineEventReader _reader = null!;
    private ActionExecutor _executor = null!;
    private BoardAnalytics _analytics = null!;
    private ConfigSuite _suite = null!;

    public string MatchId => _boards.Board?.Id ?? string.Empty;

    public int MatchesPlayedIncludingActive => _boards.Board?.MatchCount ?? -1;

    // Before the first match has been set up there is no engine.
    public int HomeScore => _engine.Control?.Board.Score.Home ?? 0;

    public int AwayScore => _engine.Control?.Board.Score.Away ?? 0;

    public string? FieldName => _boards.Board?.FieldName;

    public AthleteModel? LastBallOwner => _board.LastBallOwner;

    public AthleteModel FindLastBallOwner(TeamSide side) => _board.FindLastBallOwner(side);

    public bool IsKickOffState => _board.Model.State is BoardState.KickOff or BoardState.Goal or BoardState.Out or BoardState.Corner;

    public bool IsFreePlay => _board.Model.State is BoardState.GoalieSave or BoardState.FreePlay;

    public bool IsOut => _board.Model.State is BoardState.Out or BoardState.Corner;

    public bool IsBallLoose => _board.Model.Ball.State == BallState.Loose;

    public bool IsBallInTransition => _board.Model.Ball.State == BallState.InTransition;

    public Vector2 BoardSize => Control.Board.Size.ToVector2();

    public MatchResult MatchResult => HomeScore.CompareTo(AwayScore) switch
    {
        > 0 => MatchResult.HomeWin,
        < 0 => MatchResult.AwayWin,
        _ => MatchResult.Tie,
    };

    private IMatchControl Control => _engine.Control;

    public override void OnInit()
    {
        _board = new MatchBoard(_client);
        _reader = new EngineEventReader(_client, _board);
        _executor = new ActionExecutor(_client, _board, _reader);
        _analytics = new BoardAnalytics(_client, Broadcaster);
    }

    public async Task InitMatch()
    {
        var board = await _boards.GetBoard() ?? throw new InvalidOperationException("The server has not set up a match.");
        _board.Start(board);
        _suite = await _boards.GetConfigSuite(board.Size.ToBoardSizes())
            ?? throw new InvalidOperationException("The match engine's settings have not arrived.");
    }

    public List<AthleteModel> GetAthletesData() => _board.Model.Athletes;

    public AthleteModel? GetAthleteData(string id) => _board.Find(id);

    public BallModel GetBallData() => _board.Model.Ball;

    public void UpdateAthletePosition(string id, Vector2Int tile, int rotation) => _board.UpdateAthletePosition(id, tile, rotation);

    public void UpdateBallPosition(Vector2Int tile) => _board.UpdateBallPosition(tile);

    public void RefreshBoard() => _board.Refresh();

    public ActionViewData DecideAction(string id)
    {
        var decision = Control.PickActionBehavior(id, _board.TimeView(), payload: null);
        return decision.Ok ? CreateView(decision.Value, id) : throw new GPEPickActionException(decision.Error.Message);
    }

    public ActionViewData? DecideActionForButtonPress(string id, UserInputAction action, float pressSeconds, Vector2? joystick = null) =>
        Decide(id, GetActionId(action), joystick, pressSeconds);

    public ActionViewData? DecideActionForButtonPress(string id, string skillId, Vector2? joystick = null) =>
        Decide(id, _suite.Actions.GetAction<AthleteActionData>(skillId).Id, joystick, pressSeconds: -1f);

    public ActionViewData? CreateActionDataForMovement(MovePayload payload)
    {
        var actionId = _suite.GetCoreID(payload.Type switch
        {
            TypeOfMovement.Walk => AthleteActionType.Walk,
            TypeOfMovement.Sprint => AthleteActionType.Sprint,
            TypeOfMovement.Nitro => AthleteActionType.Nitro,
            _ => AthleteActionType.Run,
        });
        var decision = Control.PickActionBehavior(
            payload.AthleteId, _board.TimeView(), new PickActionPayload(actionId, payload.Input, payload.PressSeconds));
        return _actions.Create(
            ActionState.Move,
            payload.AthleteId,
            decision.Ok ? decision.Value.To.ToVector2Int() : payload.From,
            payload.From,
            decision.Value,
            _board.Find(payload.AthleteId)?.Rotation ?? 0);
    }

    public ActionViewData GetStealAction(string id, Vector2 target) =>
        CreateView(Control.GetAthleteAction(AthleteActionType.PressIntent, id, target), id);

    public ExecuteActionResult ExecuteIntent(ActionViewData action) => _executor.ExecuteIntent(action);

    public ExecuteActionResult ExecuteAction(ActionViewData action) => _executor.ExecuteAction(action);

    public void SetGoalieSave(TeamSide side)
    {
        var result = Control.SetGoalieSave(side.ToAthleteSide());
        if (result.Ok)
        {
            _board.UpdateBall();
            result.Value.ForEach(boardEvent => _reader.Read(boardEvent, cause: null));
        }
    }

    public void TryAnnounceLooseBall()
    {
        if (!IsBallInTransition && !(IsBallLoose && GetBallData().Cords.IsOut()))
        {
            return;
        }

        // The engine applies no time view in this call, and a ball over the line restarts play inside it: it must know the places of the
        // pitch before, and the pitch its places afterwards.
        var view = _board.TimeView();
        Control.Board.UpdateEntities(view);
        Control.SetLooseBall(view);
        _board.TakeOver();
        _board.UpdateBall();
    }

    public void ReportGoal(TeamSide side)
    {
        var result = Control.Goal(side.ToAthleteSide());
        if (!result.Ok)
        {
            throw new GPEExecuteActionException(result.Error.Message);
        }

        _board.TakeOver();
        _analytics.Start();
    }

    public Task ReportFinishedMatch() => _analytics.Finish();

    public void SwitchPlayers(string id) => _events.OnEventReceived(new GPEEventData(GPEeventType.SwitchSelection, id));

    public ActionRangeData GetActionRangeRadius(string actionId, int level, int angle)
    {
        // A tapped shot has no levels: what it reaches is the shot's that it turns into.
        if (_suite.Actions.GetAction(actionId) is not OutcomesActionData action || level < 1 || level > action.Levels.Count)
        {
            return new ActionRangeData(0, 0);
        }

        var range = Control.GetActionRangeRadius(action.RangeType(level), angle);
        return new ActionRangeData(range.Min, range.Max);
    }

    public string? GetSkinFromTemplateID(string templateId) =>
        _board.Model.Athletes.Find(athlete => athlete.TemplateID == templateId)?.SkinID is { Length: > 0 } skin ? skin : null;

    public float GetStamina(string id, AthleteStaminaType type) =>
        Control.Board.Athletes[id].GetCurrentStamina(StaminaTypeFactory.Create(type)).Status;

    public float GetCooldown(string skillId, int level) =>
        _suite.Actions.GetAction(skillId) is OutcomesActionData skill && level >= 1 && level <= skill.Levels.Count
            ? skill.Level(level).Cooldown
            : 1f;

    public float GetCooldownLeft(string id, string skillId) => Control.GetActionCooldown(id, skillId);

    protected override Task OnGameLoadedAndInitialised()
    {
        _client.World.Create("board_analytic_runner").AddComponent<GBBoardAnalyticRunner>().Initialize(this);
        return Task.CompletedTask;
    }

    private string GetActionId(UserInputAction action) => action switch
    {
        UserInputAction.Pass => _suite.GetCoreID(AthleteActionType.PassGroundedIntent),
        UserInputAction.Lob => _suite.GetCoreID(AthleteActionType.PassLoftedIntent),
        UserInputAction.Kick => _suite.GetCoreID(AthleteActionType.TapShot),
        UserInputAction.Tackle => _suite.GetCoreID(AthleteActionType.TackleIntent),
        UserInputAction.SlidingTackle => _suite.GetCoreID(AthleteActionType.SlideTackleIntent),
        UserInputAction.Move => string.Empty,
        _ => throw new ArgumentOutOfRangeException(nameof(action), action, "No button asks the engine for this."),
    };

    private ActionViewData? Decide(string id, string actionId, Vector2? joystick, float pressSeconds)
    {
        // Rows of the board count downwards, the stick upwards.
        var direction = joystick is { } stick ? stick with { Y = -stick.Y } : Vector2.Zero;
        var decision = Control.PickActionBehavior(id, _board.TimeView(), new PickActionPayload(actionId, direction, pressSeconds));
        return decision.Ok ? CreateView(decision.Value, id) : null;
    }

    private ActionViewData CreateView(AthleteAction action, string id)
    {
        var athlete = _board.Find(id);
        return _actions.Create(action, id, action.To, athlete?.Cords ?? default, athlete?.Rotation ?? 0);
    }
}
