using Server.Storage;

namespace Sixaside;

/// <summary>What breaks the whole program down stands where the client reports smaller troubles.</summary>
internal static class CrashLog
{
    public static void Write(object trouble)
    {
        try
        {
            var folder = PrivateFolder.Create(LocalGame.DataFolder).FullName;
            File.AppendAllText(Path.Combine(folder, "crashes.log"), $"{DateTimeOffset.UtcNow:O} crash {trouble}\n");
        }
        catch (Exception)
        {
            // Nothing can be written there, which may be the trouble itself. The player still hears of it.
        }
    }
}
