/*
 * Decides whether an action is worth trying now by the hottest tile of its heat map. GetAllActions
 * gathers the ready core actions and skills with their levels, GetMaps fetches a map for each, and
 * CheckCondition passes if the peak of one map meets the named level. The subclasses choose the
 * definition type, and the two tackles also demand that an opponent has the ball.
 */
using Engine.Board;
using Engine.Bots.Core;
using Engine.Bots.Heatmaps;
using Engine.Bots.Parser;

namespace Engine.Bots.Conditions;

/// <summary>Whether one of some actions, or a skill for it, can be done well enough from here.</summary>
public abstract class BTreeHasActionsCompareCondition<TData>(BTreeConditionPayload payload) : BTreeCompareLevelCondition<TData>(payload)
    where TData : ActionCompareLevelConditionData
{
    protected Dictionary<AthleteActionType, int> ActionTypes { get; } = ((ActionCompareLevelConditionData)payload.Payload).ActionTypes;

    /// <summary>One for each action that is ready.</summary>
    public List<HeatMap?> GetMaps(AthleteBlackboard blackboard) =>
        [.. GetAllActions(blackboard).Select(action => blackboard.GetMap(action.Key, action.Value))];

    /// <summary>The level of every action that is ready, by action id.</summary>
    public Dictionary<string, int> GetAllActions(AthleteBlackboard blackboard)
    {
        var actions = new Dictionary<string, int>();
        foreach (var (type, level) in ActionTypes)
        {
            // A core action on cooldown is only left out itself; the skills of its type are still
            // looked at below.
            if (!blackboard.SelfHasActionCooldown(type))
            {
                actions[blackboard.Configs.GetCoreID(type)] = level;
            }

            if (Data.BlockSkills)
            {
                continue;
            }

            foreach (var (skillId, skillLevel) in blackboard.GetSelfSkillsIdsOfType(type))
            {
                if (!blackboard.SelfHasActionCooldown(skillId))
                {
                    // Skills bring their own level, not the one in ActionTypes; an id met under
                    // two types stays once, with the last level.
                    actions[skillId] = skillLevel;
                }
            }
        }

        return actions;
    }

    /// <summary>
    /// With everything on cooldown the condition fails here, even for LowerThan, before a map is
    /// asked for.
    /// </summary>
    protected override bool HasPrerequisites(AthleteBlackboard blackboard) => GetAllActions(blackboard).Count > 0;

    /// <summary>
    /// A missing map counts as heat 0, so at the default Medium of 0.5 it passes LowerThan and
    /// fails HigherThan.
    /// </summary>
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        GetMaps(blackboard).Exists(map => CompareScore(map?.GetMaxHeat() ?? 0));

    protected override string PayloadToString() => string.Join(", ", ActionTypes);
}

public sealed class HasPassCondition(BTreeConditionPayload payload) : BTreeHasActionsCompareCondition<HasPassConditionData>(payload);

public sealed class HasShotCondition(BTreeConditionPayload payload) : BTreeHasActionsCompareCondition<HasShotConditionData>(payload);

public sealed class HasTackleCondition(BTreeConditionPayload payload) : BTreeHasActionsCompareCondition<HasTackleConditionData>(payload)
{
    /// <summary>
    /// The holder is tested first: with a loose ball, or one held by the own side, no actions are
    /// gathered.
    /// </summary>
    protected override bool HasPrerequisites(AthleteBlackboard blackboard) =>
        IsBallTheirs(blackboard) && base.HasPrerequisites(blackboard);

    internal static bool IsBallTheirs(AthleteBlackboard blackboard) =>
        blackboard.GetBallHolder() is { } holder && blackboard.IsOtherSide(holder.Side);
}

public sealed class HasSlideTackleCondition(BTreeConditionPayload payload)
    : BTreeHasActionsCompareCondition<HasSlideTackleConditionData>(payload)
{
    protected override bool HasPrerequisites(AthleteBlackboard blackboard) =>
        HasTackleCondition.IsBallTheirs(blackboard) && base.HasPrerequisites(blackboard);
}
