using Newtonsoft.Json;

namespace Engine.Board.Configs;

/// <summary>The tree that decides when a bot uses a skill.</summary>
public sealed class ActionSkillActivationData
{
    [JsonProperty("tree", Required = Required.Always)]
    public string Tree { get; set; } = string.Empty;
}
