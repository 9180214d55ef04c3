using Client.Core;
using Client.Core.Controllers;
using Client.Features.Missions;
using Client.Match.Bridge;
using Client.Match.Field.Zones;
using Client.Match.Presentation.Cameras;

namespace Client.Match.Presentation.Missions;

[RegisteredAs<IMatchMissionModule>]
public sealed class MatchMissionModule(BaseClient client)
    : BaseModule<MatchMissionRecord>(client), IMatchMissionModule, IMatchMissionModuleInternal, IMatchUIVisibilityController
{
    [Neighbour] private readonly IFieldZoneModule _zones = null!;
    [Neighbour] private readonly IUICameraModule _cameras = null!;
    private bool _hasView;

    public async Task Setup()
    {
        var view = await _assetService.InstantiateAsset<GBMatchMissionModule>(MatchMissionRecord.RootName);
        view.Initialize(this);
        _cameras.SetOnUICamera(view.Canvas);
        _hasView = true;
    }

    public Task StartMission(MatchMissionData missionData)
    {
        if (!_moduleData.CurrentMissions.TryAdd(missionData.Type, missionData))
        {
            return Task.CompletedTask;
        }

        foreach (var zone in missionData.Zones)
        {
            _zones.CreateZone(zone.From, zone.To, zone.Type, zone.Id);
        }

        return Show(new ShowMissionEvent(missionData.Type, missionData.Target));
    }

    public void UpdateMission(MatchMissionType missionType, int step)
    {
        if (!_moduleData.CurrentMissions.TryGetValue(missionType, out var before))
        {
            return;
        }

        var mission = _moduleData.CurrentMissions[missionType] = before.Update(step);
        Broadcaster.Broadcast(new UpdateMissionEvent(missionType, before.Progress, mission.Progress, mission.Target));
        if (mission.State == MissionState.Completed)
        {
            DestroyZones(mission);
        }
    }

    public async Task CompleteAll()
    {
        var missions = _moduleData.CurrentMissions.Values.ToArray();
        await Task.WhenAll(missions.Select(mission => Show(new CompleteMissionEvent(mission.Type))));
        Array.ForEach(missions, DestroyZones);
    }

    public async Task Clear(float delay)
    {
        var waiting = _moduleData.DelayedCompleteAllSource = new CancellationTokenSource();
        await Task.Delay(TimeSpan.FromSeconds(delay), _client.Time, waiting.Token);
        _moduleData.DelayedCompleteAllSource = null;
        await Clear(immediate: false);
    }

    public Task Clear(bool immediate)
    {
        _moduleData.DelayedCompleteAllSource?.Cancel();
        _moduleData.DelayedCompleteAllSource = null;
        var hidden = _moduleData.CurrentMissions.Values.Select(Hide).ToArray();
        Broadcaster.Broadcast(new HideFailurePromptsEvent());
        _moduleData.CurrentMissions.Clear();
        return Task.WhenAll(hidden);

        Task Hide(MatchMissionData mission)
        {
            DestroyZones(mission);
            return Show(new ClearMissionEvent(immediate, mission.Type));
        }
    }

    public void Destroy()
    {
        _hasView = false;
        Broadcaster.Broadcast(new MatchExitEvent());
    }

    public Task ShowFailurePrompt(MatchMissionType failedMission) => Show(new ShowFailurePromptEvent(failedMission));

    public void OnShowMatchUI() => Broadcaster.Broadcast(new SetMatchUIVisibilityEvent(IsVisible: true));

    public void OnHideMatchUI() => Broadcaster.Broadcast(new SetMatchUIVisibilityEvent(IsVisible: false));

    /// <summary>Without a view, no event would ever tell that the animation is over.</summary>
    private Task Show<T>(T request)
        where T : MissionAnimationEvent
    {
        if (!_hasView)
        {
            return Task.CompletedTask;
        }

        Broadcaster.Broadcast(request);
        return request.Source.Task;
    }

    private void DestroyZones(MatchMissionData mission)
    {
        foreach (var zone in mission.Zones)
        {
            _zones.DestroyZone(zone.Id);
        }
    }
}
