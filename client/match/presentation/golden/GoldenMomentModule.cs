using System.Numerics;
using Client.Core;
using Client.Core.Controllers;
using Client.Core.Timers;
using Client.Core.Tools;
using Client.Match.Actors;
using Client.Match.Field;
using Client.Match.Presentation.Cameras;
using Client.Ui.Sound;
using Scene.Objects;

namespace Client.Match.Presentation.Golden;

/// <summary>Decides when a shot deserves a golden moment, and gives the picture back when the shot is over.</summary>
[RegisteredAs<IGoldenMomentModule>]
public sealed class GoldenMomentModule(BaseClient client)
    : BaseModule<GoldenMomentData>(client), IGoldenMomentModule, IGoldenMomentModuleInternal,
        IMatchStateController, IMatchUIVisibilityController
{
    private const float GoalBreak = 0.6f;

    [Neighbour] private readonly IGameTimeService _gameTime = null!;
    [Neighbour] private readonly IMatchUIVisibilityController _interface = null!;
    [Neighbour] private readonly IUICameraModule _cameras = null!;
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly IMatchActorsModule _actors = null!;
    [Neighbour] private readonly ISoundPlayerModule _sounds = null!;
    [Neighbour] private readonly IMatchCameraModule _matchCamera = null!;
    private bool _isPlaying;
    private bool _hidesInterface;

    public SceneObject? MatchCameraPlace => _cameras.Camera.SceneObject.Parent;

    private WorldPositionData MainCamera => new(_cameras.Camera.Transform) { Scale = Vector3.One };

    public void CheckForTrigger(float distance, TeamSide side, float kickDelay)
    {
        var isRested = _client.Time.GetUtcNow() > _moduleData.LastMomentTime.AddSeconds(_moduleData.CountdownDuration);
        if (isRested && _field.GetDistanceBetweenTiles() * _moduleData.MinRangeInTiles < distance)
        {
            Begin(side, kickDelay);
        }
    }

    public async Task End(bool goal)
    {
        if (!_isPlaying)
        {
            return;
        }

        _isPlaying = false;
        _moduleData.LastMomentTime = _client.Time.GetUtcNow();
        await Wait(_moduleData.AfterBallStopDelay);

        var mode = goal ? GoldenMovementMode.Break : GoldenMovementMode.Outro;
        var seconds = goal ? GoalBreak : _moduleData.CameraRevertDuration;
        Broadcaster.Broadcast(new GoldenMovementEvent(mode, TeamSide.Home, MainCamera, 0f, 0f, seconds));
        _matchCamera.Cleanup();
        _matchCamera.SetEnabled(true);
        if (!goal)
        {
            await Wait(_moduleData.CameraRevertDuration);
        }

        _matchCamera.FollowBall();
        if (_hidesInterface)
        {
            _interface.OnShowMatchUI();
        }
    }

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchStart)
        {
            return CreateView();
        }

        if (state == MatchState.MatchEnd)
        {
            BreakOff();
        }

        return Task.CompletedTask;
    }

    public void OnShowMatchUI() => _hidesInterface = false;

    // If play has stopped since the shot, "Stoppages" shows the interface when it goes on.
    public void OnHideMatchUI() => _hidesInterface = false;

    public void PlayEffectSound(BaseSoundDesign sound) => _sounds.Play(sound);

    /// <summary>The last one counts as yesterday's: where moments are days apart, the first has to wait, too.</summary>
    protected override Task OnGameLoadedAndInitialised()
    {
        var now = _client.Time.GetLocalNow();
        _moduleData.LastMomentTime = now.AddDays(-1) - now.TimeOfDay;
        return Task.CompletedTask;
    }

    private async Task CreateView()
    {
        var view = await _assetService.InstantiateAsset<GBGoldenMomentModule>(GoldenMomentData.GoldenMomentAssetName);
        view.Initialize(this);
        view.Set(MainCamera.Position, MainCamera.Rotation);
    }

    private void Begin(TeamSide side, float kickDelay)
    {
        var (camera, ball) = (MainCamera, _actors.GetBallPositionData());
        var goal = _field.GetCameraAnchor(side == TeamSide.Home ? FieldAnchorType.AwayGoal : FieldAnchorType.HomeGoal);
        Broadcaster.Broadcast(new GoldenMovementEvent(
            GoldenMovementMode.Intro, side, camera, HeadingTo(ball), HeadingTo(goal), kickDelay));
        _isPlaying = true;
        _matchCamera.SetEnabled(false);
        SlowDown().Forget();
        _interface.OnHideMatchUI();
        _hidesInterface = true;

        float HeadingTo(WorldPositionData place) => Turn.Heading(Turn.Towards(place.Position - camera.Position));
    }

    /// <summary>A slow motion runs to its end all the same.</summary>
    private void BreakOff()
    {
        Broadcaster.Broadcast(new DestroyGoldenEvent());
        _isPlaying = false;
    }

    private async Task SlowDown()
    {
        await Wait(_moduleData.SlowMotionStartTime);
        _gameTime.SetTimeScale(_moduleData.SlowMotionTimeSpeed);
        await Wait(_moduleData.SlowMotionEndTime);
        _gameTime.SetDefaultTimeScale();
    }

    private Task Wait(float seconds) => Task.Delay(TimeSpan.FromSeconds(seconds), _client.Time);
}
