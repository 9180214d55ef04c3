using Client.Core;
using Client.Match.Setup;
using Engine.Actions;
using Engine.Actions.Tutorial;
using Engine.Board.Tutorial;

namespace Tests.Client.Match;

/// <summary>Sets up no match.</summary>
internal sealed class BrokenEngine(BaseClient client) : BaseModule(client), IEngineHandler
{
    public override bool IsModuleEnabled => true;

    public IMatchControl Control => null!;

    public Task InitAsMatch() => throw new NotSupportedException();

    public Task InitAsTutorial(TutorialData tutorial) => throw new NotSupportedException();

    public TutorialNewChapterEvent? GetFirstTutorialChapter() => null;
}
