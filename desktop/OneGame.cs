using Server.Storage;

namespace Sixaside;

/// <summary>The same player's game is open in another window.</summary>
internal sealed class OpenAlreadyException() : Exception("The game is open already.");

/// <summary>Keeps a player's folder to one running game. The system lets go of it however the program ends.</summary>
internal static class OneGame
{
    private const string Lock = "open.lock";

    // The last game may still be closing.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    // The error codes for a file that another program holds, on Linux, on a Mac and on Windows. A full disk has others.
    private static readonly int[] Held = [11, 35, unchecked((int)0x80070020)];

    /// <summary>Whether no game that runs has claimed the folder. It may also be another user's.</summary>
    public static bool IsOver(string folder)
    {
        try
        {
            using var claim = new FileStream(Path.Combine(folder, Lock), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public static async Task<IDisposable> Claim(string folder)
    {
        var file = Path.Combine(PrivateFolder.Create(folder).FullName, Lock);
        for (var start = TimeProvider.System.GetTimestamp(); ;)
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException failure) when (Held.Contains(failure.HResult))
            {
                if (TimeProvider.System.GetElapsedTime(start) > Patience)
                {
                    throw new OpenAlreadyException();
                }

                await Task.Delay(TimeSpan.FromSeconds(0.1), TimeProvider.System);
            }
        }
    }
}
