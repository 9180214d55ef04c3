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
    // The preferences last: they hold the tokens, and as long as they are there the others belong to them.
    private static readonly string[] ClientFiles = ["general.*", "preferences.*"];

    public static string Find(Uri server, string dataFolder)
    {
        var folder = Path.Combine(dataFolder, "servers", Uri.EscapeDataString(server.AbsoluteUri));
        PrivateFolder.Create(folder);
        if (HasForeignToken(dataFolder))
        {
            // From the time when all servers shared one folder. This is where the player has been.
            foreach (var file in ClientFiles.SelectMany(files => Directory.GetFiles(dataFolder, files)))
            {
                File.Move(file, Path.Combine(folder, Path.GetFileName(file)), overwrite: true);
            }
        }

        return folder;
    }

    private static bool HasForeignToken(string dataFolder)
    {
        var token = new Preferences(dataFolder, new FailureLog()).GetString(SessionData.LoginSaveKey);
        return token.Length > 0 && !new PlayersFile(dataFolder, Terminal.Tell).HasIssued(token);
    }
}
