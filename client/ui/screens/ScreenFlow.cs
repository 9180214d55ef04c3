using Client.Core;
using Client.Core.Flows;
using Client.Server;
using Client.Ui.Screens.Errors;
using Client.Ui.Screens.Loading;

namespace Client.Ui.Screens;

/// <summary>
/// The way from one screen to another. All of it happens behind the old picture, so its steps need no regard for what is seen meanwhile.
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

    /// <summary>Why it ends when a step that it needs has not worked.</summary>
    protected virtual string Failure => $"There is no way from {source} to {destination} now.";

    public override Task ExecuteAsync() => _loading.During(source, destination, base.ExecuteAsync, loadingScreen);

    /// <summary>A step that answers whether it has worked. If not, the flow ends, and begins anew once there is a connection.</summary>
    /// <param name="step">What must work.</param>
    /// <param name="triesAgain">Not for a way that begins where the player no longer is then.</param>
    protected SequenceFlow AddNeeded(Func<Task<bool>> step, bool triesAgain = true) => AddNext(async () =>
    {
        if (!await step())
        {
            var work = _loading.WorkCount;
            if (triesAgain)
            {
                _errors.AddClickHandler(ServerErrors.NoInternetConnection, () => TryAgain(work));
            }

            throw new FlowCanceledException(Failure);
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
