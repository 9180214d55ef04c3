using Client.Platform;
using Client.Server.Session;
using Scene;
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
        var folder = PrivateFolder.Create(Path.Combine(servers, Uri.EscapeDataString(server.AbsoluteUri))).FullName;
        var device = DeviceIn(dataFolder);
        if (IsForeign(device, dataFolder) && !IsTaken(device, servers) && DeviceIn(folder).Length == 0)
        {
            // From the time when all servers shared one folder. They stay here as well: this may be another server than the one where the
            // player has been, or a mistyped address. The settings are those of all.
            foreach (var file in Directory.GetFiles(dataFolder, "general.*").Concat(Directory.GetFiles(dataFolder, "preferences.*")))
            {
                File.Copy(file, Path.Combine(folder, Path.GetFileName(file)), overwrite: true);
            }
        }

        return folder;
    }

    // The device's token: it stays when an e-mail address brings another login.
    private static string DeviceIn(string folder) => new Preferences(folder, new FailureLog()).GetString(SessionData.SoccerSaveKey);

    private static bool IsForeign(string token, string dataFolder) =>
        token.Length > 0 && !new PlayersFile(dataFolder, Terminal.Tell).HasIssued(token);

    /// <summary>Whether a server has let the player in with it.</summary>
    private static bool IsTaken(string device, string servers) => Directory.GetDirectories(servers)
        .Any(folder => DeviceIn(folder) == device && HasNamedPlayer(Path.Combine(folder, "attribution.log")));

    // Only a server that has let somebody in tells who they are. Without an answer, the report says no more than that the game has begun.
    private static bool HasNamedPlayer(string report) =>
        File.Exists(report) && File.ReadLines(report).Any(line => line.Contains(" user ", StringComparison.Ordinal));
}
