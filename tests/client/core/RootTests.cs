using Client.Core;
using Client.Platform;
using Client.Start;
using Scene;
using Scene.Objects;

namespace Tests.Client.Core;

public sealed class RootTests
{
    private readonly World _world = new();

    [Fact]
    public void A_second_root_goes_away_until_the_first_has_ended()
    {
        var first = Create();
        var second = Create();
        _world.Step();
        Assert.Same(first, GameClient.Instance);
        Assert.False(second.IsAlive());

        first.SceneObject.Destroy();
        var third = Create();
        _world.Step();
        Assert.Same(third, GameClient.Instance);
        third.SceneObject.Destroy();
    }

    [Fact]
    public void Nothing_of_an_ended_root_goes_on()
    {
        var client = new BareClient();
        var looks = 0;
        client.World.Invoke(() => TaskUtils.WaitUntil(() => ++looks < 0, client.Time).Forget());
        client.World.Step(60);
        Assert.InRange(looks, 9, 11);

        client.SceneObject.Destroy();
        client.World.Step(60);
        Assert.InRange(looks, 9, 11);

        // What comes back from outside, such as a late answer of the server, can still ask.
        Assert.True(client.Lifetime.IsCancellationRequested);
    }

    private GameClient Create()
    {
        var settings = new ClientSettings
        {
            ServerAddress = new Uri("http://127.0.0.1:9/rpc/v1"),
            DataFolder = Path.GetTempPath(),
            ReportSink = (_, _) => { },
        };
        var client = new GameClient(settings);
        _world.Invoke(() => _world.Create("game").Add(client));
        return client;
    }
}
