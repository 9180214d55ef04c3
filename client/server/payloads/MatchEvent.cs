using Client.Match;
using Newtonsoft.Json;

namespace Client.Server.Payloads;

/// <summary>What happened in a match, as the server wants to know it.</summary>
public abstract class MatchEvent(string type)
{
    [JsonProperty("type")]
    public string Type { get; } = type;

    public static class Types
    {
        public const string ShotOnGoal = "shot_on_goal";
        public const string GoalScored = "goal_scored";
        public const string MatchFinished = "match_finished";
        public const string TutorialMatchFinished = "tutorial_match_finished";
    }
}

public abstract class TeamEvent(string type, TeamSide team) : MatchEvent(type)
{
    [JsonProperty("team")]
    public string Team { get; } = team == TeamSide.Home ? "home" : "away";
}

public sealed class KickEvent(TeamSide team) : TeamEvent(Types.ShotOnGoal, team);

public sealed class ScoreGoalEvent(TeamSide team) : TeamEvent(Types.GoalScored, team);

public sealed class MatchFinishedEvent() : MatchEvent(Types.MatchFinished);

public sealed class TutorialMatchFinished() : MatchEvent(Types.TutorialMatchFinished);
