using Engine.Board;
using Engine.Bots.Core;

namespace Engine.Bots.Tasks;

/// <summary>One way to do an action: the core action or a skill.</summary>
public sealed record UseActionData(string ActionId, int ActionLevel, bool IsSkill);

/// <summary>Chooses between a core action and the skills that could take its place.</summary>
public interface IUseSkillStrategy
{
    /// <returns>Null when no option is left.</returns>
    UseActionData? PickAction(IReadOnlyList<UseActionData> options);
}

public sealed class UseSkillFirstStrategy : IUseSkillStrategy
{
    public UseActionData? PickAction(IReadOnlyList<UseActionData> options) =>
        options.OrderByDescending(option => option.IsSkill).FirstOrDefault();
}

/// <summary>For athletes who save their skills.</summary>
public sealed class UseCoreFirstStrategy : IUseSkillStrategy
{
    public UseActionData? PickAction(IReadOnlyList<UseActionData> options) =>
        options.OrderBy(option => option.IsSkill).FirstOrDefault();
}

/// <summary>Prefers a skill whose rule allows it now.</summary>
public sealed class ActionSkillActivationManager(AthleteBlackboard athleteBlackboard) : IUseSkillStrategy
{
    private readonly UseSkillFirstStrategy _skillFirst = new();

    public UseActionData? PickAction(IReadOnlyList<UseActionData> options) => _skillFirst.PickAction([.. options.Where(MeetConditions)]);

    /// <summary>An option without a rule is always allowed.</summary>
    public bool MeetConditions(UseActionData option) =>
        athleteBlackboard.Configs.GetSkillActivation(option.ActionId)?.HasActionConditions(athleteBlackboard) ?? true;
}

/// <summary>When bots may use a skill: a tree that succeeds when they may.</summary>
public sealed class ActionSkillActivation(string actionId, BTree<AthleteBlackboard, AthleteAction> prerequisites)
{
    public bool HasActionConditions(AthleteBlackboard blackboard) => RunPrerequisites(blackboard).State == BTreeNodeState.Success;

    public BTreeResult<AthleteAction> RunPrerequisites(AthleteBlackboard blackboard) => blackboard.SelfHasActionCooldown(actionId)
        ? BTreeResult.Failure<AthleteAction>(BTreeErrorCode.NotAllowed, "Skill has cooldown.")
        : prerequisites.Tick(blackboard, []);
}

/// <summary>Answers a user's press on a skill button that needs no target. The client knows whose skill it is.</summary>
public sealed class ActionSkillActivate() : BTreeTask<AthleteBlackboard, AthleteAction>("ActivateSkillTask")
{
    public override BTreeResult<AthleteAction> Tick(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        BTreeResult.Success(new AthleteAction(
            blackboard.PayloadActionId ?? string.Empty, level: 1, AthleteActionType.ActivateSkill, athleteId: "unknown", Vector2.Zero));
}
