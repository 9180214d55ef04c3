using Client.Core.Tools;
using Engine.Board;

namespace Client.Match.Bridge;

/// <summary>Turns the engine's board into the client's copy, and that copy into what the engine needs to know of the pitch.</summary>
public sealed class BoardDataFactory
{
    public BoardModel CreateBoardModel(BoardData board) => new(
        [.. board.Athletes.Values.Select(CreateAthlete)],
        new BallModel
        {
            Cords = board.Ball.Cords.ToVector2Int(),
            HolderID = board.Ball.HolderId,
            State = board.Ball.State switch
            {
                Engine.Board.BallState.Loose => BallState.Loose,
                Engine.Board.BallState.InTransition => BallState.InTransition,
                _ => BallState.Held,
            },
            Possession = board.Ball.Possession is { } side ? ToTeamSide(side) : null,
        },
        board.State < Engine.Board.MatchState.GameOn ? (BoardState)board.State : BoardState.FreePlay);

    public BoardTimeViewData CreateGPEBoardData(BoardModel board, float elapsedSeconds) => new(
        elapsedSeconds,
        board.Athletes.ConvertAll(athlete => new AthleteViewData(athlete.ID, athlete.Cords.ToVector2(), athlete.Rotation)),
        new BallViewData(board.Ball.Cords.ToVector2(), board.Ball.HolderID));

    public static TeamSide ToTeamSide(AthleteTeamSide side) => side == AthleteTeamSide.Away ? TeamSide.Away : TeamSide.Home;

    private static AthleteModel CreateAthlete(AthleteData athlete) => new()
    {
        ID = athlete.Id,
        TemplateID = athlete.TemplateId,
        SkinID = athlete.SkinId,
        Cords = athlete.Cords.ToVector2Int(),
        Side = ToTeamSide(athlete.Side),

        // By name: both sides number their roles, each in its own way.
        Role = Enum.Parse<AthleteRole>(athlete.Role.ToString()),
        Rotation = athlete.LookAt,
        Level = athlete.Level,
        Skills = [.. athlete.Skills.Select(skill => new AthleteSkillData(skill.Id, skill.Level))],
    };
}
