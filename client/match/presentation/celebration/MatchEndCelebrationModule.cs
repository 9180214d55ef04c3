using Client.Core;
using Client.Features.Athletes;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Field;
using Client.Match.Presentation.Cameras;
using Client.Match.Score;
using Client.Match.Teams;
using Client.Ui.Sound;

namespace Client.Match.Presentation.Celebration;

[RegisteredAs<IMatchEndCelebrationModule>]
public sealed class MatchEndCelebrationModule(BaseClient client)
    : BaseModule<MatchEndCelebrationData>(client), IMatchEndCelebrationModule, IMatchEndCelebrationModuleInternal
{
    private readonly MatchTeamsData _teams = client.GetRecord<MatchTeamsData>();
    [Neighbour] private readonly IMatchActorsModule _actors = null!;
    [Neighbour] private readonly IMatchCameraModule _matchCamera = null!;
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IMatchScoreModule _score = null!;
    [Neighbour] private readonly ISoundPlayerModule _sounds = null!;
    [Neighbour] private readonly IUICameraModule _cameras = null!;
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    private CancellationTokenSource _cts = new();

    public async Task PlayMatchEnd()
    {
        var cts = _cts = new CancellationTokenSource();
        var result = _match.MatchResult;
        try
        {
            await ShowInterface();
            await ShowConfetti(result);
            _matchCamera.PlayOutro(_moduleData.CameraFlyDuration);
            _sounds.Play(_athletes.MatchResultData(result).Music);
            _actors.StopActors();
            await _actors.PlayEndMatchAnimations();
            await Task.Delay(TimeSpan.FromSeconds(_moduleData.CelebrationDuration), _client.Time, cts.Token);
        }
        catch (OperationCanceledException) when (cts.IsCancellationRequested)
        {
            // The player had seen enough.
        }
        finally
        {
            // Also when a step fails: the zone for the touch would take the next one.
            if (!cts.IsCancellationRequested)
            {
                Finish();
            }
        }
    }

    public void Skip()
    {
        Finish();
        _cts.Cancel();
    }

    public void CleanUp()
    {
        Broadcaster.Broadcast(new RemoveCelebrationVfxEvent());
        _sounds.Stop(_athletes.MatchResultData(_match.MatchResult).Music);
    }

    private async Task ShowInterface()
    {
        _score.SetVisible(true);
        await _cameras.CreateScreen<GBMatchEndUI>(MatchEndCelebrationData.UIAssetName, this);
    }

    private async Task ShowConfetti(MatchResult result)
    {
        var view = await _assetService.InstantiateAsset<GBMatchEndCelebrationVfx>(MatchEndCelebrationData.VfxAssetName);
        view.Initialize(this);
        view.Transform.Position = _field.EndGameVfxSpawnPosition.Position;
        switch (result)
        {
            case MatchResult.HomeWin:
                view.Show(_teams.GetTeamColorForCurrentId(TeamSide.Home).CurrentTeamColorType);
                break;
            case MatchResult.AwayWin:
                view.Show(_teams.GetTeamColorForCurrentId(TeamSide.Away).CurrentTeamColorType);
                break;
            case MatchResult.Tie:
                view.ShowTie();
                break;
        }
    }

    private void Finish()
    {
        _matchCamera.InterruptScriptedMovement();
        _score.SetVisible(false);
        Broadcaster.Broadcast(new CelebrationEndEvent());
    }
}
