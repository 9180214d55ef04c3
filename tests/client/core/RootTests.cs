using Client.Core;
using Client.Platform;
using Client.Server;
using Scene;

namespace Tests.Client.Core;

public sealed class RootTests
{
    [Fact]
    public void The_root_builds_itself_and_opens()
    {
        var world = new World();
        var client = new GameClient(new ClientSettings { ServerAddress = new Uri("http://127.0.0.1:1/rpc/v1"), DataFolder = Path.GetTempPath() });
        world.Invoke(() => world.Create("game").Add(client));

        world.Step();

        Assert.Empty(world.Failures.Failures);
        Assert.Same(client, GameClient.Instance);
        Assert.NotNull(client.Modules.Get<IServerModule>());
    }
}
