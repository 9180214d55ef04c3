using Server.Storage;

namespace Sixaside;

/// <summary>
/// Other servers have folders of their own: what the player is called at one is no other's business, and each finds them again. Only what
/// belongs to the game's own server lies in the player's folder itself.
/// </summary>
internal static class ServerFolder
{
    public static string Find(Uri server, string dataFolder)
    {
        var servers = PrivateFolder.Create(Path.Combine(dataFolder, "servers")).FullName;
        return PrivateFolder.Create(Path.Combine(servers, Uri.EscapeDataString(server.AbsoluteUri))).FullName;
    }
}
