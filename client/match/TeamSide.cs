namespace Client.Match;

public enum TeamSide
{
    /// <summary>Always the player's own team.</summary>
    Home = 0,
    Away = 1,
}
