/*
 * Names the phases of a match; BoardData.ChangeState refuses KickOff and Goal.
 */
using Newtonsoft.Json;

namespace Engine.Board;

[JsonConverter(typeof(WireEnumConverter))]
public enum MatchState
{
    KickOff = 0,
    Goal = 1,
    GoalieSave = 2,
    Out = 3,
    Corner = 4,
    GameOn = 5,
}
