using Engine.Bots;
using Engine.Bots.Core;
using Engine.Bots.Parser;
using Engine.Bots.Tasks;
using Newtonsoft.Json;

namespace Engine.Board.Configs;

/// <summary>The behaviour trees and who follows which.</summary>
public sealed class BoardBotsConfig
{
    private readonly Dictionary<string, ActionSkillActivation> _actionSkillActivations;

    [JsonConstructor]
    public BoardBotsConfig(
        Dictionary<AthleteRole, string> roles,
        [JsonProperty("actions-tap")] Dictionary<string, string> actionsTap,
        Dictionary<string, BTreeCompositeData> trees,
        [JsonProperty("skills-activation")] Dictionary<string, ActionSkillActivationData> skillsActivation)
    {
        Roles = roles;
        ActionsTap = actionsTap;
        Trees = BTreeDataMerger.ConstructTreesData(trees);
        SkillsActivation = skillsActivation;

        // Built once to be thrown away: a wrong name or a tree that can't be built must not wait for the first match.
        foreach (var tree in Roles.Values.Concat(ActionsTap.Values))
        {
            BTreeMapper.Parse(FindTree(tree));
        }

        _actionSkillActivations = SkillsActivation.ToDictionary(
            rule => rule.Key, rule => new ActionSkillActivation(rule.Key, BTreeMapper.Parse(FindTree(rule.Value.Tree))));
    }

    /// <summary>The definitions by name, each complete in itself.</summary>
    [JsonProperty("trees", Required = Required.Always)]
    public Dictionary<string, BTreeCompositeData> Trees { get; }

    [JsonProperty("actions-tap", Required = Required.Always)]
    public Dictionary<string, string> ActionsTap { get; }

    [JsonProperty("roles", Required = Required.Always)]
    public Dictionary<AthleteRole, string> Roles { get; }

    [JsonProperty("skills-activation", Required = Required.Always)]
    public Dictionary<string, ActionSkillActivationData> SkillsActivation { get; }

    /// <summary>
    /// The athlete's own trees: one under its id that runs it, and one for each action that the user can tap. A tree remembers what it
    /// was doing, so nobody shares one.
    /// </summary>
    /// <param name="athlete">Whose trees they are.</param>
    /// <param name="alternates">Definitions in place of the usual ones, by athlete id or tap action id. They refer to no others.</param>
    public Dictionary<string, BTree<AthleteBlackboard, AthleteAction>> BuildTrees(
        AthleteData athlete, Dictionary<string, BTreeCompositeData> alternates)
    {
        var trees = new Dictionary<string, BTree<AthleteBlackboard, AthleteAction>>
        {
            [athlete.Id] = BTreeMapper.Parse(alternates.GetValueOrDefault(athlete.Id) ?? FindTree(Roles[athlete.Role])),
        };
        foreach (var (tapId, name) in ActionsTap)
        {
            trees[tapId] = BTreeMapper.Parse(alternates.GetValueOrDefault(tapId) ?? FindTree(name));
        }

        return trees;
    }

    public ActionSkillActivation? GetSkillActivation(string actionId) => _actionSkillActivations.GetValueOrDefault(actionId);

    private BTreeCompositeData FindTree(string name) =>
        Trees.GetValueOrDefault(name) ?? throw new KeyNotFoundException($"There is no tree named '{name}'.");
}
