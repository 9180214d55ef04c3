using Client.Core;
using Client.Core.Flows;
using Client.Ui.Screens.Fade;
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
    [Neighbour] private readonly IFadeModule _fade = null!;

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

    protected override string Failure => $"There is no way from {source} to {destination} now.";

    public override async Task ExecuteAsync()
    {
        using var oldPicture = await _fade.Cover();
        await _loading.During(source, destination, base.ExecuteAsync, loadingScreen);
    }
}
