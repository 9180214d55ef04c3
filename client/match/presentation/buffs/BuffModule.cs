using Client.Core;
using Client.Core.Controllers;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Presentation.Cameras;
using Client.Ui.Sound;
using Scene.Objects;
using Scene.Rendering;

namespace Client.Match.Presentation.Buffs;

/// <summary>Counts down the boosts and penalties that the engine reports. An athlete has the last one only.</summary>
[RegisteredAs<IBuffModule>]
public sealed class BuffModule(BaseClient client)
    : BaseModule<BuffModuleData>(client), IBuffModule, IBuffModuleInternal,
        IGPEEventsController, IMatchTimerController, IMatchStateController
{
    [Neighbour] private readonly IMatchActorsModule _actors = null!;
    [Neighbour] private readonly ISoundsAndVFXModule _effects = null!;
    [Neighbour] private readonly IUICameraModule _cameras = null!;

    public Camera MatchCamera => _cameras.Camera;

    public async Task Setup()
    {
        foreach (var buff in _moduleData.Buffs.Values)
        {
            buff.Timer.StopTimer(complete: false);
            EndEffects(buff.BuffData);
        }

        _moduleData.Buffs.Clear();
        if (IsModuleEnabled)
        {
            (await _assetService.InstantiateAsset<GBBuffModule>(BuffModuleData.AssetName)).Initialize(this);
        }
    }

    public void PlayEffect(string vfx, SceneObject athlete, BuffData buff) =>
        _effects.PlayBuffVFX(vfx, athlete, buff.AthleteId, buff.SkillId);

    public void OnEventReceived(GPEEventData eventData)
    {
        if (IsModuleEnabled && eventData is GPEEventDataWithData<BuffEventData> { Data: var buff })
        {
            ApplyBuff(buff);
            if (buff.Type is BuffType.BoostTeammates or BuffType.SmashOpponents)
            {
                DisplayAreaBuff(buff);
            }
        }
    }

    public void OnPlayed()
    {
        foreach (var buff in _moduleData.Buffs.Values)
        {
            buff.Timer.ResumeTimer();
        }
    }

    public void OnPaused()
    {
        foreach (var buff in _moduleData.Buffs.Values)
        {
            buff.Timer.PauseTimer();
        }
    }

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchEnd)
        {
            Broadcaster.Broadcast(new MatchExitEvent());
        }

        return Task.CompletedTask;
    }

    /// <summary>What reaches several athletes spreads over the ground from below the ball.</summary>
    private void DisplayAreaBuff(BuffData buff)
    {
        var place = _actors.GetBallPositionData().Position with { Y = 0f };
        Broadcaster.Broadcast(new DisplayAreaBuffEvent(buff.Type == BuffType.BoostTeammates, buff.SkillId, place));
    }

    private void ApplyBuff(BuffData buff)
    {
        var change = buff.Factor;
        if (_moduleData.Buffs.TryGetValue(buff.AthleteId, out var running))
        {
            change -= running.BuffData.Factor;
            running.Timer.StopTimer(complete: false);
            EndEffects(running.BuffData);
        }

        _moduleData.Buffs[buff.AthleteId] = BuffInstance.Create(buff, _client.Time, OnBuffTimerComplete);
        Broadcaster.Broadcast(new StartBuffEvent(buff with { Factor = change }));
    }

    private void OnBuffTimerComplete(BuffData buff)
    {
        _moduleData.Buffs.Remove(buff.AthleteId);
        EndEffects(buff);
        Broadcaster.Broadcast(new StopBuffEvent(buff));
    }

    private void EndEffects(BuffData buff) => _effects.BuffEnded(buff.AthleteId, buff.SkillId);
}
