using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>An equipped skill. Its id is that of an action in the catalogue; levels count from 1.</summary>
public sealed record AthleteSkillData(
    [property: JsonProperty("id")] string Id,
    [property: JsonProperty("level")] int Level);
