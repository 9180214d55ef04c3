using Server.Storage;

namespace Sixaside;

/// <summary>What breaks the whole program down stands where the client reports smaller troubles.</summary>
internal static class CrashLog
{
    public static void Write(object trouble) => File.AppendAllText(
        Path.Combine(PrivateFolder.Create(LocalGame.DataFolder).FullName, "crashes.log"), $"{DateTimeOffset.UtcNow:O} crash {trouble}\n");
}
