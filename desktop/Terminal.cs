namespace Sixaside;

/// <summary>What is written for whoever has started the game from a terminal.</summary>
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
            // There is nobody left to tell.
        }
    }
}
