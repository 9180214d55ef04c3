using System.Diagnostics.CodeAnalysis;
using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Engine.Bots.Core;
using Engine.Bots.Heatmaps;
using Engine.Bots.Tasks;

namespace Engine.Bots;

/// <summary>All that one decision of one athlete may read. Made for that decision and dropped after it.</summary>
public sealed class AthleteBlackboard : TeamSyncBlackboard
{
    /// <summary>How far before the ball holder a blocker stands.</summary>
    public const float BlockBallForwardLength = 2;

    /// <summary>The volume of each strategy of a list. Dividing by less makes later ones louder; from the sixth on they are mute.</summary>
    private static readonly float[] StrategyIndexFactorsDecrease = [1, 0.8f, 0.6f, 0.4f, 0.2f];

    private const string SkillPrefix = "skill:";

    private readonly HeatMapBank _heatMapBank;
    private readonly PickActionPayload? _pickPayload;
    private readonly Dictionary<ActionRangeType, IHeatMap> _selfRanges = [];
    private readonly IUseSkillStrategy _useSkillStrategy;
    private readonly Vector2? _userDirection;

    public AthleteBlackboard(
        ConfigSuite configs,
        TossContext tossContext,
        BoardData board,
        string selfId,
        Dictionary<AthleteTeamSide, TeamSyncData> teamSync,
        PickActionPayload? pickPayload = null,
        AreaData? moveZone = null,
        IUseSkillStrategy? useSkillStrategy = null)
        : base(configs, board, tossContext, selfId, teamSync)
    {
        _useSkillStrategy = useSkillStrategy ?? new ActionSkillActivationManager(this);
        _pickPayload = pickPayload;
        _userDirection = IsMoveRequested ? JoystickInput - Self.Cords : JoystickInput;
        _heatMapBank = new HeatMapBank(this);

        // An athlete who was left outside the zone must find back into it.
        var zone = moveZone ?? GetSelfPresetArea(BoardAreas.MoveZone);
        MoveZone = zone.IsInside(Self.Cords) ? zone : board.Area;
    }

    /// <summary>Where the athlete may move in this decision.</summary>
    public new AreaData MoveZone { get; }

    // Areas, as the athlete's side sees them: its own gate is always the gate.
    public Dictionary<BoardAreas, AreaData> Areas => Configs.Presets(Self.Side).Areas;

    public Vector2 GateCenter => GetSelfPresetArea(BoardAreas.Gate).Center;

    public Vector2 OpponentGateCenter => GetOpponentGate().Center;

    public List<Vector2> OpponentGateCords => GetOpponentGate().ToCords();

    public Vector2 OpponentGateUpCorner => OpponentGateCords[0];

    public Vector2 OpponentGateBottomCorner => OpponentGateCords[^1];

    public Vector2 OpponentBoxCenter => GetSelfPresetArea(BoardAreas.OpponentBox).Center;

    public List<AreaData> BoardZone => [Board.Area];

    /// <summary>Where the ball may be played.</summary>
    public List<AreaData> BallMoveZones => BoardZone;

    public List<AreaData> MoveZones => [MoveZone];

    public List<AreaData> ShotZone => [GetSelfPresetArea(BoardAreas.MoveZone), GetOpponentGate()];

    /// <summary>What the user's stick asks for: the tile to run to, or the direction of everything else.</summary>
    public Vector2? JoystickInput => _pickPayload?.JoystickInput;

    public TapIntensityType TapIntensity => _pickPayload?.TapIntensity ?? TapIntensityType.Gentle;

    public Vector2 SelfLookAtVector => _userDirection?.Normalize(1) ?? Self.LookAtVector;

    public int SelfLookAt => _userDirection?.ToWorldAngle() ?? Self.LookAt;

    /// <summary>The action that the user asked for. The stick alone asks for none.</summary>
    public string? PayloadActionId => string.IsNullOrEmpty(_pickPayload?.ActionId) ? null : _pickPayload.ActionId;

    public bool IsSkillOriented => PayloadActionId?.StartsWith(SkillPrefix, StringComparison.Ordinal) == true;

    public List<AthleteSkillData> SelfAvailableSkills => [.. Self.Skills.Where(skill => !SelfHasActionCooldown(skill.Id))];

    /// <summary>The user's stick turns the athlete's own ranges before its body follows.</summary>
    public override int RangeLookAt(AthleteData athlete) => athlete.Id == SelfId ? SelfLookAt : athlete.LookAt;

    public AreaData GetSelfPresetArea(BoardAreas area) => Areas[area];

    public AreaData GetOpponentGate() => GetSelfPresetArea(BoardAreas.OpponentGate);

    public HeatMap OpponentGateHMap() => GetSelfPresetAreaHMap(BoardAreas.OpponentGate);

    public HeatMap GetSelfPresetAreaHMap(BoardAreas area) => GetSelfPresetArea(area).ToHeatMap();

    public List<AthleteData> GetSelfTeam() => Board.GetAthleteTeam(SelfId);

    public List<AthleteData> GetTeammates() => Board.GetTeammates(SelfId);

    public List<AthleteData> GetOpponents() => Board.GetOpponents(SelfId);

    public AthleteData GetCloseTeammate() => GetTeammates().OrderBy(DistanceToSelf).First();

    public AthleteData GetCloseOpponent() => GetOpponents().OrderBy(DistanceToSelf).First();

    public List<AthleteData> GetOpponentsInArea(AreaData area) => GetOpponents().FindAll(opponent => area.IsInside(opponent.Cords));

    /// <summary>Two steps before the ball holder, or the ball when there is no holder.</summary>
    public Vector2 GetBallHolderBlockCords() => GetBallHolder() is { } holder
        ? holder.Cords + (holder.LookAtVector * BlockBallForwardLength)
        : Board.Ball.Cords;

    public BallPossessionState GetBallPossessionState()
    {
        if (Board.Ball.State == BallState.Loose)
        {
            return BallPossessionState.Loose;
        }

        if (Board.Ball.HolderId == SelfId)
        {
            return BallPossessionState.Mine;
        }

        return IsBallOurs() ? BallPossessionState.Ours : BallPossessionState.Theirs;
    }

    public bool IsBallOurs() => IsOffense;

    /// <summary>The teammate to whom the ball is flying.</summary>
    public bool GetBallReceiver([NotNullWhen(true)] out AthleteData? receiver)
    {
        receiver = GetBallState() == BallState.InTransition
            ? GetAthlete(TossContext.GetChallenge(ChallengeActionType.InTransition)
                ?.FindEvent<AthleteActionEvent>(AthleteActionType.ReceivePassIntent)?.AthleteId)
            : null;
        return receiver is not null;
    }

    /// <summary>The pass in flight. A ball that flies into the opponent gate is none.</summary>
    public IntentChallengeInvokeEvent? GetPassEvent() =>
        GetActiveOriginEvent(ChallengeActionType.InTransition) is { } origin && !GetOpponentGate().IsInside(origin.ActionTo)
            ? origin
            : null;

    public List<string> GetHolderMatchUps() => MatchUpCompare.HolderMatchUp(this).ConvertAll(matchUp => matchUp.TeammateId);

    public static bool IsInAthleteDirection(
        AthleteData athlete, Vector2 cords, Vector2 lookAtVector, ActionFieldOfViewType fieldOfView) =>
        fieldOfView.Holds(cords - athlete.Cords, lookAtVector);

    public static bool IsOtherInAthleteDirection(AthleteData subject, AthleteData other) =>
        IsInAthleteDirection(subject, other.Cords, subject.LookAtVector, ActionFieldOfViewType.Normal);

    public bool IsAthleteInSelfDirection(AthleteData teammate, ActionFieldOfViewType fieldOfViewType) =>
        IsInAthleteDirection(Self, teammate.Cords, SelfLookAtVector, fieldOfViewType);

    public List<Vector2> FilterInDirection(List<Vector2> cords, Vector2 lookAtVector, ActionFieldOfViewType fieldOfView) =>
        cords.FindAll(cell => IsInAthleteDirection(Self, cell, lookAtVector, fieldOfView));

    public AthleteActionData? GetPayloadAction() => PayloadActionId is { } id ? Configs.Actions.GetAction(id) : null;

    public bool IsPayloadActionAllowed() => PayloadActionId is not { } id || !SelfHasActionCooldown(id);

    /// <summary>A requested skill keeps its id, whichever action serves it.</summary>
    public string GetActionId(AthleteActionType actionType) => IsSkillOriented ? PayloadActionId! : Configs.GetCoreID(actionType);

    public bool SelfHasAvailableSkill(string id) => Self.HasSkill(id) && !SelfHasActionCooldown(id);

    public bool SelfHasActionCooldown(string actionId) => Self.HasCooldown(actionId);

    public bool SelfHasActionCooldown(AthleteActionType actionType) => SelfHasActionCooldown(Configs.GetCoreID(actionType));

    public Dictionary<string, int> GetSelfSkillsIdsOfType(AthleteActionType actionType) =>
        Configs.Actions.FilterSkillsOfType(Self.Skills, actionType);

    public List<AthleteGestureType> GetSelfGestures() => Configs.Actions.PrioritizeGestures(Self.GetStaminaGestures());

    public HeatMap? GetMap(HeatMapType heatMapType) => _heatMapBank.GetMap(heatMapType);

    public HeatMap? GetMap(AthleteActionType actionType, int level) =>
        GetActionMap(Configs.GetCoreActionData<OutcomesActionData>(actionType), level);

    public HeatMap? GetMap(string actionId, int level) => GetActionMap(Configs.GetActionData<OutcomesActionData>(actionId), level);

    public IHeatMap GetSelfActionRangeMap(ActionRangeType rangeType, List<AreaData>? bounds)
    {
        if (bounds is not null)
        {
            return GetActionRangeMap(rangeType, Self, bounds);
        }

        // Every strategy asks for the cells in sight.
        return _selfRanges.TryGetValue(rangeType, out var range) ? range : _selfRanges[rangeType] = GetActionRangeMap(rangeType, Self);
    }

    public FormationLine GetFormationLine() => GetFormationLine(Self.Side);

    public GPEResult<Vector2> GetFormationCords()
    {
        var place = GetTeamFormation(Self.Side)
            .FirstOrDefault(position => position.Role == Self.Role && position.RoleIndex == Self.RoleIndex);
        return place is null
            ? GPEResult.Failure<Vector2>(GPEErrorCode.NotFound, $"Can't find formation for {Self.Role} {Self.RoleIndex}")
            : GPEResult.Resolve(place.Cords);
    }

    public GPEResult<List<Vector2>> GetTeamFormationCords() =>
        GPEResult.Resolve(GetTeamFormation(Self.Side).Select(position => position.Cords).ToList());

    /// <summary>Draws one of several equally good choices. Every call takes one draw of the match's sequence.</summary>
    public int GetRandomSampleIndex(int cordsCount) =>
        TossContext.CreateAthleteBTreeEvent(Self, AthleteBTreeEventType.SamplePick, TossType.PickOptionToss, cordsCount).Tosses[0].Toss;

    /// <summary>Cools the cells next to other athletes. Near the gates people stand closer.</summary>
    public HeatMap KeepOthersSpace(HeatMap map)
    {
        var range = GetFormationLine() is FormationLine.BackDefense or FormationLine.ForwardOffense
            ? ActionRangeType.AthleteSpaceIntimate
            : ActionRangeType.AthleteSpaceNormal;
        var bounds = MoveZones;
        var reach = CellWindow.Around(GetRangeMaxRadius(range));
        var space = new HeatMap(defaultFactor: 0, map.Table.Window);
        foreach (var athlete in GetOtherAthletes())
        {
            if (reach.Offset(Cell.Nearest(athlete.Cords)).Overlaps(map.Table.Window))
            {
                space.AddMin(Configs.ActionsRange.GetHeatMap(range, athlete.Cords, athlete.LookAt, bounds));
            }
        }

        return map.Multiply(space, volume: 1);
    }

    public HeatMap MapStrategies(
        IReadOnlyList<ITaskStrategy> strategies,
        string actionId,
        int level,
        IReadOnlyList<BTreeContext> contexts,
        List<AreaData> bounds) =>
        MapStrategies(strategies, Configs.GetActionData<OutcomesActionData>(actionId).RangeType(level), contexts, bounds);

    public HeatMap MapStrategies(
        IReadOnlyList<ITaskStrategy> strategies,
        AthleteActionType actionType,
        int level,
        IReadOnlyList<BTreeContext> contexts,
        List<AreaData> bounds) =>
        MapStrategies(strategies, Configs.GetCoreActionData<OutcomesActionData>(actionType).RangeType(level), contexts, bounds);

    /// <summary>Starts from all cells within reach and lets each strategy scale them. The first one decides which cells remain.</summary>
    public HeatMap MapStrategies(
        IReadOnlyList<ITaskStrategy> strategies,
        ActionRangeType range,
        IReadOnlyList<BTreeContext> contexts,
        List<AreaData> bounds)
    {
        var map = GetSelfActionRangeMap(range, bounds).Normalize();
        for (var i = 0; i < strategies.Count; i++)
        {
            // Also asked when it no longer counts: a patrol walks on with every question.
            var factors = strategies[i].Factors(new StrategyBlackboard(this, map, contexts));
            if (i == 0)
            {
                map = map.ForceMultiply(factors, StrategyIndexFactorsDecrease[i]);
            }
            else if (i < StrategyIndexFactorsDecrease.Length)
            {
                map = map.Multiply(factors, StrategyIndexFactorsDecrease[i]);
            }
        }

        var best = map.GetMaxHeat();
        return best > 1 ? map : map.MultiplyBy(2 - best);
    }

    /// <summary>The action to use for this type: the requested one, a skill, or the core action. Null when none is ready.</summary>
    public AthleteAction? GetAthleteAction(AthleteActionType actionType)
    {
        var coreId = Configs.GetCoreID(actionType);
        if (_pickPayload is not null)
        {
            return SelectAthleteAction(PayloadActionId ?? coreId);
        }

        var options = CoreOption(coreId);
        options.AddRange(GetSelfSkillsIdsOfType(actionType).Select(skill => new UseActionData(skill.Key, skill.Value, IsSkill: true)));

        return ToAction(_useSkillStrategy.PickAction(options));
    }

    private bool IsMoveRequested => !IsSkillOriented && GetPayloadAction()?.ExecuteType
        is null or AthleteActionType.Walk or AthleteActionType.Run or AthleteActionType.Sprint or AthleteActionType.Nitro;

    private List<UseActionData> CoreOption(string actionId) =>
        SelfHasActionCooldown(actionId) ? [] : [new UseActionData(actionId, ActionLevel: 1, IsSkill: false)];

    private AthleteAction? ToAction(UseActionData? option) => option is null
        ? null
        : WrapAction(option.ActionId, SelfId, Self.Cords).UpdateUserInput(JoystickInput, _pickPayload?.TapSeconds);

    private float DistanceToSelf(AthleteData athlete) => athlete.Cords.DistanceTo(Self.Cords);

    private IEnumerable<AthleteData> GetOtherAthletes() => Board.Athletes.Values.Where(athlete => athlete.Id != SelfId);

    private IntentChallengeInvokeEvent? GetActiveOriginEvent(ChallengeActionType challengeType) =>
        TossContext.GetChallenge(challengeType)?.OriginEvent;

    private HeatMap? GetActionMap(OutcomesActionData actionData, int level) => _heatMapBank.GetMap(actionData, level);

    /// <summary>The requested action as it was requested.</summary>
    private AthleteAction? SelectAthleteAction(string actionId) => ToAction(CoreOption(actionId).FirstOrDefault());
}
