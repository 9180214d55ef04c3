using Newtonsoft.Json;

namespace Engine.Board.Configs;

/// <summary>The behaviour trees and who follows which.</summary>
public sealed class BoardBotsConfig(
    Dictionary<AthleteRole, string> roles,
    [JsonProperty("actions-tap")] Dictionary<string, string> actionsTap,
    [JsonProperty("skills-activation")] Dictionary<string, ActionSkillActivationData> skillsActivation)
{
    [JsonProperty("actions-tap")]
    public Dictionary<string, string> ActionsTap { get; } = actionsTap;

    [JsonProperty("roles")]
    public Dictionary<AthleteRole, string> Roles { get; } = roles;

    [JsonProperty("skills-activation")]
    public Dictionary<string, ActionSkillActivationData> SkillsActivation { get; } = skillsActivation;
}
