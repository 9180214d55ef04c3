using Client.Core;
using Client.Platform;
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
        using (var home = new TestServer(options => options with { DataFolder = _folder, OneLocalPlayer = true }))
        {
            home.SignIn().Rename("Zoe");
        }

        var atHome = Play(server: null);
        var atFirst = Play(first.Address);
        var atSecond = Play(second.Address);

        Assert.Equal((atHome, atFirst, atSecond), (Play(server: null), Play(first.Address), Play(second.Address)));

        // As it was when all servers shared one folder, and the player was at the first one last.
        foreach (var file in Directory.GetFiles(ServerFolder.Find(first.Address, _folder)))
        {
            File.Move(file, Path.Combine(_folder, Path.GetFileName(file)), overwrite: true);
        }

        Assert.Equal(("Zoe", atHome.Id), Play(server: null));
        Assert.Empty(Directory.GetFiles(ServerFolder.Find(new Uri("https://play.example/rpc/v1"), _folder)));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <returns>Who the player is there.</returns>
    private (string Name, string Id) Play(Uri? server)
    {
        var game = HeadlessGame.WaitFor(LocalGame.Start(new GameHost(), _folder, server));
        var world = new World();
        game.LoadClient(world);
        SessionData session;
        do
        {
            // The answers come in their own time.
            Thread.Sleep(1);
            world.Step();
            session = BaseClient.Instance!.GetRecord<SessionData>();
        }
        while (!session.IsConnected);

        foreach (var root in world.Roots.ToArray())
        {
            root.Destroy();
        }

        world.Step();
        HeadlessGame.WaitFor(game.DisposeAsync().AsTask());
        return (session.Nickname!, session.PlayerId!);
    }
}
