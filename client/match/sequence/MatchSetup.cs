using Client.Core;
using Client.Core.Controllers;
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

/// <summary>Puts everything on the pitch that a match needs, and takes it away.</summary>
internal sealed class MatchSetup(BaseClient client)
{
    public const int MatchSeconds = 90;

    /// <summary>A match as the server has set it up. The order matters: each part finds those before it in their places.</summary>
    /// <param name="endHandler">Told when the time is up.</param>
    public async Task Run(IMatchEndHandler endHandler)
    {
        await client.Modules.Get<IEngineHandler>().InitAsMatch();
        var match = client.Modules.Get<IMatchModule>();
        var actors = client.Modules.Get<IMatchActorsModule>();
        var camera = client.Modules.Get<IMatchCameraModule>();
        await match.InitMatch();
        await client.Modules.Get<IFieldModule>().CreateField(match.FieldName);
        await client.Modules.Get<IMatchActorsUIModule>().Setup();
        await actors.InitActorsForMatch();
        await camera.SetupMatchCamera(isGoingToPerformZoomOut: true);
        await client.Modules.Get<IBuffModule>().Setup();
        await client.Modules.Get<IOverlayModule>().CreateOverlay();
        actors.RepositionActors();
        await SetupInput();
        await client.Modules.Get<IMatchTimerModule>().Create(MatchSeconds, endHandler);
        await client.Modules.Get<IGoalCutsceneModule>().Setup();
        await client.Modules.Get<IMatchEndCutsceneModule>().Setup();
        camera.FollowBall();
        var score = client.Modules.Get<IMatchScoreModule>();
        await score.Setup();
        score.AllowToShow(true);
        await client.Modules.Get<IMatchSettingsModule>().Setup();
        var selection = client.Modules.Get<IMatchSelectionModule>();
        selection.SelectClosestToBall();
        selection.Setup();
    }

    /// <summary>At once, without the scenes that follow the last whistle.</summary>
    public async Task Clear()
    {
        var states = client.Controllers.Get<IMatchStateController>();
        await states.OnMatchStateChanged(MatchState.MatchEnd);
        await states.OnMatchStateChanged(MatchState.MatchCutscene);
        await states.OnMatchStateChanged(MatchState.MatchCompleted);
        client.Modules.Get<IFieldModule>().Destroy();
    }

    private async Task SetupInput()
    {
        var input = client.Modules.Get<IMatchInputModule>();
        await input.Setup();
        input.SetAllButtonsEnabled(areEnabled: false, isImmediate: true);
        var highlights = client.Modules.Get<IRangeHighlightModule>();
        highlights.AllowHighlight(InputButtonType.SkillButtonDefensive, isAllowed: true);
        highlights.AllowHighlight(InputButtonType.SkillButtonOffensive, isAllowed: true);
    }
}
