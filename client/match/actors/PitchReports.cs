using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Field;
using Client.Match.Presentation.Golden;
using Client.Match.Sequence;
using Client.Match.Timer;
using Client.Server.Payloads;
using Scene.Objects;

namespace Client.Match.Actors;

/// <summary>What the rest of the match hears of the pitch: where athletes and ball are, what becomes of shots, and loose balls.</summary>
internal sealed class PitchReports(BaseClient client) : ClientPart(client)
{
    private readonly MatchActorsData _moduleData = client.GetRecord<MatchActorsData>();
    [Neighbour] private readonly IMatchModule _matchModule = null!;
    [Neighbour] private readonly IFieldModule _fieldModule = null!;
    [Neighbour] private readonly IMatchSequenceModule _matchSequenceModule = null!;
    [Neighbour] private readonly IMatchTimerModule _timer = null!;
    [Neighbour] private readonly IMatchServerModule _matchServer = null!;
    [Neighbour] private readonly IGoldenMomentModule _goldenMoment = null!;

    /// <summary>Not while play rests: then the board has the places, and the pitch follows it.</summary>
    public void UpdateAthleteWorldPosition(string athleteId, WorldPositionData place)
    {
        if (_moduleData.ActorsActivated || _moduleData.StoppedByDebug)
        {
            var yaw = Turn.Heading(place.Rotation);
            _matchModule.UpdateAthletePosition(
                athleteId, _fieldModule.GetClosestTileToPosition(place.Position), (int)(yaw < 0f ? yaw + 360f : yaw) % 360);
        }
    }

    public void UpdateBallPosition(Vector3 position) => _matchModule.UpdateBallPosition(_fieldModule.GetClosestTileToPosition(position));

    public void ReportShot(TeamSide side) => _matchServer.SendEvent(_matchModule.MatchId, new KickEvent(side)).Forget();

    public void CheckForGoldenMoment(float distance, TeamSide side, float kickDelay) =>
        _goldenMoment.CheckForTrigger(distance, side, kickDelay);

    public void OnInterceptSuccess() => _goldenMoment.End(goal: false).Forget();

    public async Task ReportGoal()
    {
        // Whatever the picture still has to show, no whistle takes this goal away.
        _timer.Pause();
        await _goldenMoment.End(goal: true);
        if (_matchModule.LastBallOwner is { } scorer)
        {
            // Not a neighbour: while a lesson runs, "MatchTutorialModule" is registered in place of the usual handler.
            await _client.Modules.Get<IGoalHandler>().HandleGoal(scorer);
        }
    }

    public void SetGoalieSave(TeamSide side)
    {
        _matchModule.SetGoalieSave(side);
        OnInterceptSuccess();
    }

    public void ReportBallLoose()
    {
        _matchModule.TryAnnounceLooseBall();
        OnInterceptSuccess();
        if (!_moduleData.ActorsActivated)
        {
            // With this ball a lesson has failed, and begins anew.
            return;
        }

        // Behind the line, the engine has already given the ball to whoever brings it back: a goal kick is no "out" for it, but the
        // pitch has to follow all the same.
        if (_matchModule.LastBallOwner is { } lastOwner && (_matchModule.IsOut || _matchModule.GetBallData().HolderID is not null))
        {
            _matchSequenceModule.HandleOut(lastOwner.Side, _matchModule.GetBallData().Cords);
        }
    }
}
