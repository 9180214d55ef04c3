using Client.Core;
using Client.Core.Controllers;
using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Lobby.Settings;
using Client.Features.Summary;
using Client.Match.Actors;
using Client.Match.Actors.Ui;
using Client.Match.Bridge;
using Client.Match.Field;
using Client.Match.Field.Zones;
using Client.Match.Input;
using Client.Match.Presentation.Buffs;
using Client.Match.Presentation.Cameras;
using Client.Match.Presentation.Cutscenes;
using Client.Match.Presentation.Menu;
using Client.Match.Presentation.Missions;
using Client.Match.Presentation.Overlay;
using Client.Match.Score;
using Client.Match.Selection;
using Client.Match.Sequence;
using Client.Match.Timer;
using Client.Ui.Screens.Loading;
using Newtonsoft.Json;

namespace Client.Match.Tutorial;

public sealed class TutorialSequenceData : BaseDataRecord
{
    /// <summary>Seconds on the hidden clock of a lesson. No lesson takes as long.</summary>
    [JsonProperty("hiddenMatchDuration")]
    public int HiddenMatchDuration { get; private set; } = 5000;

    public override string GetJSONName() => "tutorialSequence";
}

[RegisteredAs<ITutorialSequenceModule>]
public sealed class TutorialSequenceModule(BaseClient client) : BaseModule<TutorialSequenceData>(client), ITutorialSequenceModule
{
    private readonly MatchSetup _setup = new(client);
    private readonly MatchSummaryData _summary = client.GetRecord<MatchSummaryData>();
    [Neighbour] private readonly IMatchTutorialModule _tutorial = null!;
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly IFieldZoneModule _zones = null!;
    [Neighbour] private readonly IMatchActorsModule _actors = null!;
    [Neighbour] private readonly IMatchActorsUIModule _marks = null!;
    [Neighbour] private readonly IMatchCameraModule _camera = null!;
    [Neighbour] private readonly IGoalCutsceneModule _goals = null!;
    [Neighbour] private readonly IBuffModule _buffs = null!;
    [Neighbour] private readonly IMatchScoreModule _score = null!;
    [Neighbour] private readonly IMatchInputModule _input = null!;
    [Neighbour] private readonly IMatchTimerModule _timer = null!;
    [Neighbour] private readonly IMatchSelectionModule _selection = null!;
    [Neighbour] private readonly IMatchMissionModule _missions = null!;
    [Neighbour] private readonly IMatchSettingsModule _menu = null!;
    [Neighbour] private readonly IOverlayModule _help = null!;
    [Neighbour] private readonly IPlayerActionModule _player = null!;
    [Neighbour] private readonly ISettingsModule _settings = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly IMatchStateController _states = null!;

    public async Task CreateMatch()
    {
        _renderer.CleanRenderers();
        await _match.InitMatch();
        await _goals.Setup();
        await _field.CreateField(_match.FieldName);
        await _zones.Setup();
        await _actors.InitActorsForMatch();
        await _camera.SetupMatchCamera(isGoingToPerformZoomOut: true);
        await _buffs.Setup();
        await _score.Setup();
        _score.SetVisible(false);
        _score.AllowToShow(false);
        _actors.RepositionActors();
        await _input.Setup();
        _input.SetAllButtonsEnabled(areEnabled: false, isImmediate: true);
        await _marks.Setup();
        await _timer.Create(_moduleData.HiddenMatchDuration, _tutorial);
        _timer.Play();
        if (_match.LastBallOwner is { } owner)
        {
            _selection.Select(owner.ID);
        }

        // Newcomers can change the volume, read the help and leave, too.
        await _help.CreateOverlay();
        await _menu.Setup();
        await new CloseAllScreensFlow(_client).ExecuteAsync();
        _settings.SetSettingsButtonVisibility(isVisible: false);
        await _loading.HideLoading();
        await _camera.PlayIntroZoom(playWhistleSound: true);
        await _missions.Setup();
        await _states.OnMatchStateChanged(MatchState.MatchInit);
    }

    public void StartMatch(bool isPlayingTutorial)
    {
        _player.SetInputAllowed(true);
        _player.SetMoveAllowed(true);
        if (isPlayingTutorial)
        {
            _actors.StartActors();
        }

        _states.OnMatchStateChanged(MatchState.MatchStart).Forget();
    }

    public async Task ExitMatch()
    {
        _actors.StopActors();
        _summary.IsEnabled = false;
        try
        {
            await _setup.Clear();
        }
        finally
        {
            _summary.IsEnabled = true;
        }
    }
}
