using Bench;
using Client.Core;
using Client.Core.Controllers;
using Client.Ui.Screens.Instantiation;

namespace Tests.Client.Ui.Screens.Instantiation;

public sealed class SeamlessInstantiatorTests
{
    /// <summary>Nobody waits for ever: whoever comes after the stop takes those along who were waiting.</summary>
    [Fact]
    public void After_a_stop_the_next_one_who_asks_goes_last()
    {
        using var game = new TestClient(prepare: SlowComputer.Prepare).UntilStarted();
        var turns = game.Module<ISeamlessInstantiatorModule>();
        var order = new List<int>();
        game.Do(() =>
        {
            Ask(1).Forget();
            Ask(2).Forget();
            Ask(3).Forget();
            ((IReloadStateController)turns).Reload();
        });
        game.Step(60);
        Assert.DoesNotContain(3, order);

        game.Do(() => Ask(4).Forget());
        game.Until(() => order.Count == 4);

        Assert.Equal([1, 2, 3, 4], order);
        Assert.True(game.Root.GetRecord<SeamlessInstantiatorData>().IsProcessingQueue);

        async Task Ask(int number)
        {
            await turns.TakeTurn();
            order.Add(number);
        }
    }
}
