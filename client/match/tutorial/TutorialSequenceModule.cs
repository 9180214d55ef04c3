using Client.Core;
using Client.Core.Controllers;
using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Summary;
using Client.Match.Actors;
using Client.Match.Field.Zones;
using Client.Match.Input;
using Client.Match.Presentation.Cameras;
using Client.Match.Presentation.Missions;
using Client.Match.Score;
using Client.Match.Sequence;
using Client.Match.Timer;
using Client.Ui.Screens.Loading;
using Newtonsoft.Json;

namespace Client.Match.Tutorial;

public sealed class TutorialSequenceData : BaseDataRecord
{
    /// <summary>Seconds on the clock that nobody sees. No lesson takes as long.</summary>
    [JsonProperty("hiddenMatchDuration")]
    public int HiddenMatchDuration { get; private set; } = 5000;

    public override string GetJSONName() => "tutorialSequence";
}

[RegisteredAs<ITutorialSequenceModule>]
public sealed class TutorialSequenceModule(BaseClient client) : BaseModule<TutorialSequenceData>(client), ITutorialSequenceModule
{
    private readonly MatchSetup _setup = new(client);
    [Neighbour] private readonly IMatchTutorialModule _tutorial = null!;
    [Neighbour] private readonly IMatchActorsModule _actors = null!;
    [Neighbour] private readonly IMatchCameraModule _camera = null!;
    [Neighbour] private readonly IMatchMissionModule _missions = null!;
    [Neighbour] private readonly IMatchScoreModule _score = null!;
    [Neighbour] private readonly IMatchTimerModule _timer = null!;
    [Neighbour] private readonly IFieldZoneModule _zones = null!;
    [Neighbour] private readonly IPlayerActionModule _player = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly IMatchStateController _states = null!;

    public async Task CreateMatch()
    {
        _renderer.CleanRenderers();
        await _setup.Run(_tutorial, _moduleData.HiddenMatchDuration);
        await _zones.Setup();
        await _missions.Setup();
        _score.AllowToShow(false);
        _timer.SetVisibility(false);
        await _states.OnMatchStateChanged(MatchState.MatchInit);
        await _loading.HideLoading();
        await _camera.PlayIntroZoom(playWhistleSound: true);
    }

    public void StartMatch()
    {
        _player.SetInputAllowed(true);
        _player.SetMoveAllowed(true);
        _actors.StartActors();
        _timer.Play();
        _states.OnMatchStateChanged(MatchState.MatchStart).Forget();
    }

    public async Task ExitMatch()
    {
        _actors.StopActors();
        _summary.SkipMatchSummary();
        await _setup.Clear();
    }
}
