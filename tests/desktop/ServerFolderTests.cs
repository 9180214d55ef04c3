using Client.Core;
using Client.Platform;
using Client.Server;
using Client.Server.Session;
using Scene;
using Sixaside;
using Sixaside.Samples;
using Tests.Server;

namespace Tests.Desktop;

public sealed class ServerFolderTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("sixaside-").FullName;

    /// <summary>Each has many players: whoever comes with another one's token, or without any, is somebody new.</summary>
    [Fact]
    public void A_player_is_known_again_at_every_server_and_no_server_hears_of_another()
    {
        using var first = new TestServer();
        using var second = new TestServer();

        var atHome = Play(server: null);
        var atFirst = Play(first.Address);
        var atSecond = Play(second.Address);

        Assert.Equal((atHome, atFirst, atSecond), (Play(server: null), Play(first.Address), Play(second.Address)));

        // As it was when all servers shared one folder, and the player was at the first one last.
        foreach (var file in Directory.GetFiles(ServerFolder.Find(first.Address, _folder)))
        {
            File.Move(file, Path.Combine(_folder, Path.GetFileName(file)), overwrite: true);
        }

        // A mistyped address does not cost the team, though the game has begun to report there, and a server that comes later hears nothing
        // of it.
        var mistyped = ServerFolder.Find(new Uri("https://play.example/rpc/v1"), _folder);
        File.WriteAllText(Path.Combine(mistyped, "attribution.log"), "2026-01-02T12:00:00.0000000+00:00 initialised\n");
        Set("sound", 7);
        Assert.Equal((atHome, atFirst, atSecond), (Play(server: null), Play(first.Address), Play(second.Address)));
        Assert.Equal(7, new Preferences(_folder, new FailureLog()).GetInt("sound"));

        // An e-mail address brings another login.
        var profile = new Preferences(ServerFolder.Find(first.Address, _folder), new FailureLog());
        profile.SetString(SessionData.LoginSaveKey, "by e-mail");
        profile.Save();
        Assert.Empty(LoginAt(new Uri("https://other.example/rpc/v1")));

        // Who begins anew at home has tokens there that nobody knows any more.
        Play(server: null);
        var login = LoginAt(first.Address);
        Array.ForEach(Directory.GetFiles(_folder, "players.*"), File.Delete);
        Assert.Equal(login, LoginAt(first.Address));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private string LoginAt(Uri server) =>
        new Preferences(ServerFolder.Find(server, _folder), new FailureLog()).GetString(SessionData.LoginSaveKey);

    private void Set(string key, int value)
    {
        var preferences = new Preferences(_folder, new FailureLog());
        preferences.SetInt(key, value);
        preferences.Save();
    }

    /// <returns>Who the player is there.</returns>
    private string Play(Uri? server)
    {
        var game = HeadlessGame.WaitFor(LocalGame.Start(new GameHost(), _folder, server));
        var world = new World();
        game.LoadClient(world);
        ISessionModule session;
        do
        {
            // The answers come in their own time.
            Thread.Sleep(1);
            world.Step();
            session = BaseClient.Instance!.Modules.Get<ISessionModule>();
        }
        while (!session.IsLoggedInAndConnected());

        foreach (var root in world.Roots.ToArray())
        {
            root.Destroy();
        }

        world.Step();
        HeadlessGame.WaitFor(game.DisposeAsync().AsTask());
        return session.GetPlayerID()!;
    }
}
