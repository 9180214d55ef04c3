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
        var folder = Path.Combine(dataFolder, "servers", Uri.EscapeDataString(server.AbsoluteUri));
        PrivateFolder.Create(folder);
        var home = new Preferences(dataFolder, new FailureLog());
        if (Directory.GetFiles(folder, "preferences.*").Length == 0 && IsForeign(home.GetString(SessionData.LoginSaveKey), dataFolder))
        {
            // From the time when all servers shared one folder. This is where the player has been; the settings are those of both.
            foreach (var file in Directory.GetFiles(dataFolder, "general.*").Concat(Directory.GetFiles(dataFolder, "preferences.*")))
            {
                File.Copy(file, Path.Combine(folder, Path.GetFileName(file)), overwrite: true);
            }

            home.DeleteKey(SessionData.LoginSaveKey);
            home.DeleteKey(SessionData.SoccerSaveKey);
            home.Save();
        }

        return folder;
    }

    private static bool IsForeign(string token, string dataFolder) =>
        token.Length > 0 && !new PlayersFile(dataFolder, Terminal.Tell).HasIssued(token);
}
