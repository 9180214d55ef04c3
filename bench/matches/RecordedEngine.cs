using Client.Core;
using Client.Match.Setup;
using Engine.Actions;
using Engine.Actions.Tutorial;
using Engine.Board.Tutorial;

namespace Bench.Matches;

/// <summary>Takes the engine's place in the client: gives each match its terms, and listens to what the pitch says.</summary>
public sealed class RecordedEngine(BaseClient client, MatchTerms terms) : BaseModule(client), IEngineHandler
{
    private readonly IEngineHandler _engine = client.Modules.Get<IEngineHandler>();
    private MatchObserver? _recorded;

    public override bool IsModuleEnabled => true;

    public IMatchControl Control => _recorded!;

    /// <summary>The current match.</summary>
    public MatchObserver Recorded => _recorded!;

    public async Task InitAsMatch()
    {
        terms.Apply(_client.Modules.Get<IBoardProvider>(), _client.Modules.Get<IBoardSetter>());
        await _engine.InitAsMatch();
        _recorded = new MatchObserver(_engine.Control);
    }

    public async Task InitAsTutorial(TutorialData tutorial)
    {
        await _engine.InitAsTutorial(tutorial);
        _recorded = new MatchObserver(_engine.Control);
    }

    public TutorialNewChapterEvent? GetFirstTutorialChapter() => _engine.GetFirstTutorialChapter();
}
