using Client.Match;
using Engine.Board;
using Newtonsoft.Json.Linq;

namespace Client.Core.Tools;

/// <summary>How the game's own terms are shown, and which button stands for which action.</summary>
public static class GameExtensions
{
    public static string ToFriendlyString(this AthleteRoleType role) => role == AthleteRoleType.Goalkeeper ? "Goalie" : role.ToString();

    public static string ToFriendlyString(this AthleteRole role) => role == AthleteRole.Goalkeeper ? "Goalie" : role.ToString();

    public static string ToShortString(this AthleteRoleType role) => role switch
    {
        AthleteRoleType.Midfielder => "MID",
        AthleteRoleType.Defender => "DEF",
        AthleteRoleType.Goalkeeper => "GK",
        AthleteRoleType.Striker => "STR",
        _ => role.ToString(),
    };

    /// <summary>The picture that stands for it.</summary>
    public static string ToIcon(this AthleteRoleType role) => role switch
    {
        AthleteRoleType.Goalkeeper => "role-keeper",
        AthleteRoleType.Defender => "role-defender",
        AthleteRoleType.Midfielder => "role-midfielder",
        _ => "role-striker",
    };

    public static bool IsSpecialAbility(string? actionId) => actionId?.Contains("skill", StringComparison.Ordinal) == true;

    /// <summary>Whether there was something to add.</summary>
    public static bool TryAdd(this JArray array, JToken? token)
    {
        if (token != null)
        {
            array.Add(token);
        }

        return token != null;
    }

    public static InputButtonType ToButtonType(this AthleteActionType action) => action switch
    {
        AthleteActionType.Sprint => InputButtonType.Sprint,
        AthleteActionType.Pass or AthleteActionType.PassGroundedIntent or AthleteActionType.PassGrounded or AthleteActionType.PassLofted =>
            InputButtonType.Pass,
        AthleteActionType.Shot or AthleteActionType.TapShot or AthleteActionType.ShotGroundedIntent => InputButtonType.Kick,
        AthleteActionType.TackleIntent or AthleteActionType.Tackle => InputButtonType.Tackle,
        _ => InputButtonType.Move,
    };

    public static AthleteTeamSide ToAthleteSide(this TeamSide side) => side == TeamSide.Away ? AthleteTeamSide.Away : AthleteTeamSide.Home;

    public static TeamSide Opponent(this TeamSide teamSide) => teamSide switch
    {
        TeamSide.Home => TeamSide.Away,
        TeamSide.Away => TeamSide.Home,
        _ => throw new ArgumentOutOfRangeException(nameof(teamSide), "unhandled team side"),
    };

    public static AthleteActionType ToAthleteAction(this ActionState state) => state switch
    {
        ActionState.None or ActionState.Idle => AthleteActionType.Hold,
        ActionState.Move => AthleteActionType.Run,
        ActionState.Pass => AthleteActionType.Pass,
        ActionState.ReceivePass => AthleteActionType.ReceivePass,
        ActionState.Kick => AthleteActionType.Shot,
        ActionState.Tackle => AthleteActionType.Tackle,
        ActionState.PickUpBall => AthleteActionType.PickupBall,
        ActionState.Steal => AthleteActionType.PressIntent,
        ActionState.Intercept => throw new NotSupportedException("Intercept is not supported"),
        ActionState.GKSave => throw new NotSupportedException("GkSave is not supported"),
        _ => throw new ArgumentOutOfRangeException(nameof(state), state, "No action of the engine belongs to this state."),
    };

    public static bool IsSkill(this AthleteAction? action) => IsSpecialAbility(action?.Id);
}
