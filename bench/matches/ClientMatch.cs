using Client.Core.Controllers;
using Client.Match.Setup;
using Client.Match.Timer;

namespace Bench.Matches;

/// <summary>A match in the real client, from the server's board to the summary.</summary>
public sealed class ClientMatch : IDisposable
{
    private RecordedEngine _engine = null!;

    /// <param name="terms">What both sides bring along.</param>
    /// <param name="isPlayedByUser">Whether somebody plays the home side's selected athlete, or the game does that too.</param>
    /// <param name="stepsBefore">How long the player looks at the first screen.</param>
    public ClientMatch(MatchTerms terms, bool isPlayedByUser, int stepsBefore = 0)
    {
        Game = new HeadlessGame(
            serverOptions: options => options with { Random = new Random(terms.Seed) },
            prepare: client =>
            {
                _engine = new RecordedEngine(client, terms);
                client.Modules.Replace<IEngineHandler>(_engine);
            });
        Game.Until(() => Game.IsStarted, "the end of the start");
        for (; stepsBefore > 0; stepsBefore--)
        {
            Game.World.Step();
        }

        Game.StartMatch(playsItself: !isPlayedByUser);
    }

    private ClientMatch(HeadlessGame game)
    {
        Game = game;
        Game.Until(() => Game.IsStarted, "the end of the start");
    }

    public HeadlessGame Game { get; }

    public MatchObserver Engine => _engine.Recorded;

    public IMatchTimerModule Timer => Module<IMatchTimerModule>();

    /// <summary>The match that teaches somebody new, from the first start on.</summary>
    /// <param name="seed">Of the matches after it.</param>
    /// <param name="dataFolder">Where somebody began to learn before.</param>
    public static ClientMatch OfBeginner(int seed, string? dataFolder = null) => new(new HeadlessGame(
        dataFolder, serverOptions: options => options with { TeachesNewPlayers = true, Random = new Random(seed) }));

    public bool IsIn(MatchState state) => Game.Root.Controllers.Get<IMatchStateProvider>().IsInState(state);

    public T Module<T>()
        where T : class => Game.Root.Modules.Get<T>();

    public void Dispose() => Game.Dispose();
}
