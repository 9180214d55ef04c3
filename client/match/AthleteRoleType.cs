namespace Client.Match;

/// <summary>An athlete's role on screens. The engine numbers its roles otherwise: convert by name.</summary>
public enum AthleteRoleType
{
    None = 0,
    Midfielder = 1,
    Defender = 2,
    Goalkeeper = 3,
    Striker = 4,
    Any = 5,
}
