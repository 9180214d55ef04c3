using Client.Core;
using Client.Match.Actors;
using Client.Match.Actors.Ui;
using Client.Match.Bridge;
using Client.Match.Field;
using Client.Match.Input;
using Client.Match.Presentation.Buffs;
using Client.Match.Presentation.Cameras;
using Client.Match.Presentation.Cutscenes;
using Client.Match.Presentation.Highlight;
using Client.Match.Presentation.Menu;
using Client.Match.Presentation.Overlay;
using Client.Match.Score;
using Client.Match.Selection;
using Client.Match.Setup;
using Client.Match.Timer;

namespace Client.Match.Sequence;

/// <summary>Puts everything on the pitch that a match needs. The order matters: each part finds those before it in their places.</summary>
internal sealed class MatchSetup(InterfaceDictionary<BaseModule> modules)
{
    public const int MatchSeconds = 90;

    /// <summary>A match as the server has set it up.</summary>
    public async Task Run(IMatchEndHandler endHandler)
    {
        await modules.Get<IEngineHandler>().InitAsMatch();
        await Run(endHandler, MatchSeconds);
    }

    /// <summary>A match whose engine runs already.</summary>
    /// <param name="endHandler">Told when the time is up.</param>
    /// <param name="seconds">How long it lasts.</param>
    public async Task Run(IMatchEndHandler endHandler, int seconds)
    {
        var match = modules.Get<IMatchModule>();
        var actors = modules.Get<IMatchActorsModule>();
        var camera = modules.Get<IMatchCameraModule>();
        await match.InitMatch();
        await modules.Get<IFieldModule>().CreateField(match.FieldName);
        await modules.Get<IMatchActorsUIModule>().Setup();
        await actors.InitActorsForMatch();
        await camera.SetupMatchCamera(isGoingToPerformZoomOut: true);
        await modules.Get<IBuffModule>().Setup();
        await modules.Get<IOverlayModule>().CreateOverlay();
        actors.RepositionActors();
        await SetupInput();
        await modules.Get<IMatchTimerModule>().Create(seconds, endHandler);
        await modules.Get<IGoalCutsceneModule>().Setup();
        await modules.Get<IMatchEndCutsceneModule>().Setup();
        camera.FollowBall();
        var score = modules.Get<IMatchScoreModule>();
        await score.Setup();
        score.AllowToShow(true);

        // A match that goes on has goals already.
        score.UpdateScore();
        await modules.Get<IMatchSettingsModule>().Setup();
        var selection = modules.Get<IMatchSelectionModule>();
        selection.SelectClosestToBall();
        selection.Setup();
    }

    private async Task SetupInput()
    {
        var input = modules.Get<IMatchInputModule>();
        await input.Setup();
        input.SetAllButtonsEnabled(areEnabled: false, isImmediate: true);
        var highlights = modules.Get<IRangeHighlightModule>();
        highlights.AllowAll(false);
        highlights.AllowHighlight(InputButtonType.SkillButtonDefensive, isAllowed: true);
        highlights.AllowHighlight(InputButtonType.SkillButtonOffensive, isAllowed: true);
    }
}
