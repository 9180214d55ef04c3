using Client.Core;
using Client.Core.Flows;
using Client.Features.Account;
using Client.Features.Season;
using Client.Match.Presentation.Menu;
using Client.Platform.Purchases;
using Client.Server;
using Client.Start;
using Client.Ui.Errors;

namespace Sixaside.Samples;

/// <summary>A screen as players meet it.</summary>
/// <param name="Name">What the gallery calls it.</param>
/// <param name="Open">Opens it through the module or the flow that the game itself uses. Ends when the screen is there.</param>
public sealed record GameScreen(string Name, Func<GameClient, Task> Open)
{
    /// <summary>
    /// All there are. A feature adds a line for each of its screens as soon as it opens: the gallery shows it, and the tests look at it
    /// in every state and press all that is on it.
    /// </summary>
    public static IReadOnlyList<GameScreen> All { get; } =
    [
        new("lobby", _ => Task.CompletedTask),
        Through<OpenSeasonPassFlow>("season-pass"),
        Of<IErrorUIModule>("no-connection", errors => errors.ShowErrorPopUp(ServerErrors.NoInternetConnection, null, 10f, true)),
        Of<IErrorUIModule>("something-went-wrong", errors => errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong, null, 10f, true)),
        InMatch<IMatchSettingsModule>("match-menu", menu => menu.OpenPanel()),
        InMatch<IMatchSettingsModule>("match-help", menu => ((IMatchSettingsModuleInternal)menu).OpenOverlayClicked()),
        Of<ILoginModule>("login", account => account.ShowLoginWindow("gallery")),
        Of<IRegisterModule>("register", account => account.ShowRegisterWindow("gallery")),
        Of<ILoginModule>("login-code", account => ((IAccountModuleInternal)account).SendCode("kolibri@example.com")),
        Of<IStore>("store", async store => store.Buy((await store.GetProducts(["gems-m"]))[0], "sample").Forget()),
    ];

    /// <summary>Whether it opens during a match, and not from the first screen.</summary>
    public bool IsInMatch { get; private init; }

    /// <summary>From the first screen to where this one opens.</summary>
    public Task GoThere(GameClient client) => IsInMatch ? HeadlessGame.StartMatch(client, playsItself: true) : Task.CompletedTask;

    /// <summary>A screen that its module opens.</summary>
    private static GameScreen Of<TModule>(string name, Func<TModule, Task> open)
        where TModule : class => new(name, client => open(client.Modules.Get<TModule>()));

    /// <summary>A screen to which a flow leads.</summary>
    private static GameScreen Through<TFlow>(string name, params object?[] arguments)
        where TFlow : SequenceFlow =>
        new(name, client => client.Factories.Get<IFlowFactory>().Create<TFlow>(arguments).ExecuteAsync());

    private static GameScreen InMatch<TModule>(string name, Action<TModule> open)
        where TModule : class => new(name, client =>
        {
            open(client.Modules.Get<TModule>());
            return Task.CompletedTask;
        })
        {
            IsInMatch = true,
        };
}
