using Client.Core.Tools;

namespace Client.Match.Bridge;

public enum AthleteRole
{
    Striker = 0,
    Midfielder = 1,
    Defender = 2,
    Goalkeeper = 3,
}

public enum BoardState
{
    KickOff = 0,
    Goal = 1,
    GoalieSave = 2,
    Out = 3,
    Corner = 4,
    FreePlay = 5,
}

public enum BallState
{
    Loose = 0,
    Held = 1,
    InTransition = 2,
}

/// <summary>The client's own copy of the board: figures and ball write into it where they are.</summary>
public sealed class BoardModel(List<AthleteModel> athletes, BallModel ball, BoardState state)
{
    public List<AthleteModel> Athletes { get; } = athletes;

    public BallModel Ball { get; } = ball;

    public BoardState State { get; } = state;
}

public sealed class AthleteModel
{
    public required string ID { get; init; }

    public required string TemplateID { get; init; }

    public Vector2Int Cords { get; set; }

    public TeamSide Side { get; init; }

    public AthleteRole Role { get; init; }

    public string? SkinID { get; init; }

    /// <summary>In degrees, as the engine counts them.</summary>
    public int Rotation { get; set; }

    public int Level { get; init; }

    public IReadOnlyList<AthleteSkillData> Skills { get; init; } = [];
}

public sealed record AthleteSkillData(string Id, int Level);

public sealed class BallModel
{
    public const string Template = "ball";

    public Vector2Int Cords { get; set; }

    public string TemplateID => Template;

    public string? HolderID { get; set; }

    public BallState State { get; init; }

    public TeamSide? Possession { get; init; }
}
