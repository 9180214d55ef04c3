using Client.Core;
using Client.Core.Controllers;
using Engine.Actions;
using Engine.Actions.Tutorial;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Tutorial;

namespace Client.Match.Setup;

/// <summary>Holds the engine of the current match.</summary>
public interface IEngineHandler
{
    /// <summary>Set by each successful start and never cleared.</summary>
    IMatchControl Control { get; }

    Task InitAsMatch();

    Task InitAsTutorial(TutorialData tutorial);

    /// <summary>What a guided match begins with; none in any other match.</summary>
    TutorialNewChapterEvent? GetFirstTutorialChapter();
}

[RegisteredAs<IEngineHandler>]
public sealed class EngineHandler(BaseClient client) : BaseModule(client), IEngineHandler
{
    [Neighbour] private readonly IBoardProvider _boards = null!;
    [Neighbour] private readonly ITutorialEventController _tutorial = null!;

    public IMatchControl Control { get; private set; } = null!;

    public override bool IsModuleEnabled => true;

    public async Task InitAsMatch()
    {
        var board = await _boards.GetBoard() ?? throw new InvalidOperationException("The server has not set up a match.");
        Control = MatchControl.Use(await GetSuite(board), board);
    }

    public async Task InitAsTutorial(TutorialData tutorial)
    {
        var control = TutorialControl.Use(await GetSuite(tutorial.Board), tutorial);
        control.OnTutorialComplete += completed => _tutorial.OnTutorialCompleted(completed).Forget();
        control.OnTutorialNewChapter += chapter => _tutorial.OnChapterBegan(chapter).Forget();
        control.OnTutorialRestartChapter += restarted => _tutorial.OnChapterRestarted(restarted).Forget();
        Control = control;
    }

    public TutorialNewChapterEvent? GetFirstTutorialChapter() => (Control as TutorialControl)?.GetTutorialChapterEvent();

    private async Task<ConfigSuite> GetSuite(BoardData board) =>
        await _boards.GetConfigSuite(board.Size.ToBoardSizes())
        ?? throw new InvalidOperationException("The match engine's settings have not arrived.");
}
