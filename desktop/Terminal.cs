namespace Sixaside;

/// <summary>Writes to the terminal from which the game was started.</summary>
internal static class Terminal
{
    /// <summary>The game goes on when the terminal is closed, or when a file in its place has no more room.</summary>
    public static void Tell(string line)
    {
        try
        {
            Console.Error.WriteLine(line);
        }
        catch (Exception)
        {
            // The terminal is gone, and the game goes on without it.
        }
    }
}
