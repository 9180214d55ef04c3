using Client.Core;
using Client.Core.Flows;
using Client.Server;
using Client.Ui.Screens.Errors;
using Client.Ui.Screens.Loading;

namespace Client.Ui.Screens;

/// <summary>
/// The way from one screen to another: load the new one, then close the old one. All of it happens unseen. When a step fails, the player
/// sees again what is there, so whatever can fail comes before anything that is closed.
/// </summary>
/// <param name="client">The root object.</param>
/// <param name="source">The screen that is left, for analytics.</param>
/// <param name="destination">The screen that comes.</param>
/// <param name="loadingScreen">What is seen when it takes long.</param>
public abstract class ScreenFlow(
    BaseClient client, string source, string destination, LoadingScreenType loadingScreen = LoadingScreenType.Loader)
    : SequenceFlow(client)
{
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;

    /// <param name="client">The root object.</param>
    /// <param name="source">The screen that is left, for analytics.</param>
    /// <param name="destination">The screen that comes.</param>
    /// <param name="open">Opens the new screen, and answers whether there is one. If not, the player stays where they are.</param>
    /// <param name="close">Takes the old one away.</param>
    protected ScreenFlow(BaseClient client, string source, string destination, Func<Task<bool>> open, Action close)
        : this(client, source, destination)
    {
        AddNeeded(open);
        AddNext(close);
    }

    public override Task ExecuteAsync() => _loading.During(source, destination, base.ExecuteAsync, loadingScreen);

    /// <summary>A step that answers whether it has worked. If not, the flow ends, and begins anew once there is a connection.</summary>
    protected SequenceFlow AddNeeded(Func<Task<bool>> step) => AddNext(async () =>
    {
        if (!await step())
        {
            var work = _loading.WorkCount;
            _errors.AddClickHandler(ServerErrors.NoInternetConnection, () => TryAgain(work));
            throw new FlowCanceledException($"There is no way from {source} to {destination} now.");
        }
    });

    // While the question goes, the player may have taken another way: this screen would lie over that one.
    private void TryAgain(int work)
    {
        if (_loading.WorkCount == work)
        {
            Execute();
        }
    }
}
