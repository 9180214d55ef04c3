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
internal sealed class MatchSetup(BaseClient client) : ClientPart(client)
{
    public const int MatchSeconds = 90;

    [Neighbour] private readonly IEngineHandler _engine = null!;
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly IMatchActorsModule _actors = null!;
    [Neighbour] private readonly IMatchActorsUIModule _actorsUI = null!;
    [Neighbour] private readonly IMatchCameraModule _camera = null!;
    [Neighbour] private readonly IBuffModule _buffs = null!;
    [Neighbour] private readonly IOverlayModule _overlay = null!;
    [Neighbour] private readonly IMatchInputModule _input = null!;
    [Neighbour] private readonly IRangeHighlightModule _highlights = null!;
    [Neighbour] private readonly IMatchTimerModule _timer = null!;
    [Neighbour] private readonly IGoalCutsceneModule _goalCutscene = null!;
    [Neighbour] private readonly IMatchEndCutsceneModule _endCutscene = null!;
    [Neighbour] private readonly IMatchScoreModule _score = null!;
    [Neighbour] private readonly IMatchSettingsModule _settings = null!;
    [Neighbour] private readonly IMatchSelectionModule _selection = null!;
    [Neighbour] private readonly IMatchStateController _states = null!;

    /// <summary>A match as the server has set it up. The order matters: each part finds those before it in their places.</summary>
    /// <param name="endHandler">Told when the time is up.</param>
    public async Task Run(IMatchEndHandler endHandler)
    {
        await _engine.InitAsMatch();
        await _match.InitMatch();
        await _field.CreateField(_match.FieldName);
        await _actorsUI.Setup();
        await _actors.InitActorsForMatch();
        await _camera.SetupMatchCamera(isGoingToPerformZoomOut: true);
        await _buffs.Setup();
        await _overlay.CreateOverlay();
        _actors.RepositionActors();
        await SetupInput();
        await _timer.Create(MatchSeconds, endHandler);
        await _goalCutscene.Setup();
        await _endCutscene.Setup();
        _camera.FollowBall();
        await _score.Setup();
        _score.AllowToShow(true);
        await _settings.Setup();
        _selection.SelectClosestToBall();
        _selection.Setup();
    }

    /// <summary>At once, without the scenes that follow the last whistle.</summary>
    public async Task Clear()
    {
        await _states.OnMatchStateChanged(MatchState.MatchEnd);
        await _states.OnMatchStateChanged(MatchState.MatchCutscene);
        await _states.OnMatchStateChanged(MatchState.MatchCompleted);
        _field.Destroy();
    }

    private async Task SetupInput()
    {
        await _input.Setup();
        _input.SetAllButtonsEnabled(areEnabled: false, isImmediate: true);
        _highlights.AllowHighlight(InputButtonType.SkillButtonDefensive, isAllowed: true);
        _highlights.AllowHighlight(InputButtonType.SkillButtonOffensive, isAllowed: true);
    }
}
