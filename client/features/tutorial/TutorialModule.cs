using Client.Core;
using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Features.Rewards;
using Client.Features.Summary;
using Client.Platform;
using Client.Platform.Analytics;
using Client.Server;
using Client.Ui.Screens.Loading;
using Scene.Objects;
using static Client.Features.Tutorial.TutorialEventTriggerCondition;

namespace Client.Features.Tutorial;

/// <summary>
/// Walks through one lesson at a time. It shows nothing itself: it tells the listeners of
/// <see cref="ITutorialStateController"/> what happens. Events that fail are left out; a lesson that cannot be loaded gives way.
/// </summary>
[RegisteredAs<ITutorialModule>]
public sealed class TutorialModule(BaseClient client)
    : BaseModule<TutorialData>(client), ITutorialModule, ITutorialModuleInternal,
        ISceneController, ILoadingScreenController, IMatchSummaryController, IClaimBallerViewController, IMatchStateController
{
    private const string ManageTeam = "manageTeam";

    [Neighbour] private readonly ITutorialStateController _listeners = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly ISingularService _attribution = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;

    // One for each run of a lesson, so that what is left of an earlier one can tell.
    private GBTutorialWaitExecutor? _waits;

    public event Action<TutorialSO>? OnTutorialStarted;

    public event Action? OnTutorialEnded;

    public event Action<TutorialEventsGroup>? OnEventGroupTriggered;

    public bool CanOpenAthleteScreen => _moduleData.CanOpenAthleteScreen;

    public bool CanShowLoading => _moduleData.CanShowLoading;

    public bool IsPlayingTutorial => _moduleData is { CurrentlyPlayedTutorial: not null, IsEndingTutorial: false };

    private bool HasMoreEventsToPlay => NextEventsGroup is not null;

    private TutorialEventsGroup? NextEventsGroup =>
        IsPlayingTutorial
            ? _moduleData.CurrentlyPlayedTutorial!.EventsGroups.ElementAtOrDefault(_moduleData.CurrentEventsGroupIndex)
            : null;

    public async Task StartTutorial(string assetName)
    {
        if (!IsModuleEnabled || await _assetService.LoadAsset<TutorialSO>(assetName) is not { } tutorial)
        {
            return;
        }

        KillSilently();
        (_moduleData.CurrentlyPlayedTutorial, _moduleData.CurrentEventsGroupIndex) = (tutorial, 0);
        _waits = _client.World.Create("TutorialWaitExecutor", _client.SceneObject).AddComponent<GBTutorialWaitExecutor>();
        _waits.Initialize(this);
        OnTutorialStarted?.Invoke(tutorial);
        if (_moduleData.HasStepViewer)
        {
            (await _assetService.InstantiateAsset<GBDebugTutorialStepViewer>(TutorialData.StepViewerAsset)).Initialize(this);
        }

        await OrGiveWay(async () =>
        {
            await Task.WhenAll(tutorial.EventsGroups
                .SelectMany(group => group.Events)
                .Where(part => part.Action == TutorialEventAction.Create)
                .Select(part => _assetService.PreLoadAsset<Scene.Views.ViewTemplate>(part.AssetName)));
            await _listeners.OnTutorialInitialise(tutorial);
            await ExecuteEventsGroup(new TutorialTriggerProperties(PreviousEventsFinished));
        });
    }

    public void Trigger(TutorialEventTriggerCondition condition) => Announce(new TutorialTriggerProperties(condition));

    public void TriggerWaitEventsGroup(TutorialEventTriggerCondition condition) => Trigger(condition);

    public void OnSceneRequested(string scene) => AnnounceScene(scene, ManageTeamRequested, LobbyRequested);

    public void OnSceneLoaded(string scene) => AnnounceScene(scene, ManageTeamOpened, LobbyOpened);

    public void OnSceneClosed(string scene) => AnnounceScene(scene, null, LobbyClosed);

    public void OnLoadingScreenClosed() => Trigger(TrueLoadingScreenClosed);

    public void OnMatchSummaryProgressionFinished() => Trigger(MatchSummaryProgressionFinished);

    public void OnMatchSummaryActivationsFinished() => Trigger(MatchSummaryActivationsFinished);

    public void OnMatchSummaryRankUpStarted() => Trigger(MatchSummaryRankUpStarted);

    public void OnMatchSummaryTournamentsOpened() => Trigger(TournamentsOpened);

    public void OnSkillIntroCompleted() => Trigger(MatchSummarySkillIntroCompleted);

    public void OnSkillClaimCompleted() => Trigger(MatchSummarySkillClaimCompleted);

    public void OnSkillClaimRequested() => Trigger(MatchSummarySkillClaimRequested);

    public void OnUpgradableAthleteShown() => Trigger(UpgradableAthleteShown);

    public void OnUpgradeAthletePopupClosed() => Trigger(UpgradeAthletePopupClosed);

    public void OnPlayAgainPressed() => Trigger(MatchSummaryPlayAgainPressed);

    public void OnMatchSummaryDrillzClaimed() => Trigger(MatchSummaryDrillzClaimed);

    public void OnMatchSummaryDrillzClaimStarted() => Trigger(MatchSummaryDrillzClaimStarted);

    /// <summary>The player has waited too long for a way on. The lesson may be the reason.</summary>
    public void OnPlayAgainButtonLastResortTriggered() => KillSilently();

    public void OnClaimBallerClosed() => Trigger(AthleteRewardClosed);

    public Task OnMatchStateChanged(MatchState state)
    {
        Announce(new TutorialTriggerProperties(TutorialEventTriggerCondition.OnMatchStateChanged) { MatchState = state });
        return Task.CompletedTask;
    }

    private void AnnounceScene(string scene, TutorialEventTriggerCondition? ofTeam, TutorialEventTriggerCondition ofLobby)
    {
        if ((scene == LobbyData.JsonName ? ofLobby : scene == ManageTeam ? ofTeam : null) is { } condition)
        {
            Trigger(condition);
        }
    }

    private void Announce(TutorialTriggerProperties trigger)
    {
        if (IsPlayingTutorial && _moduleData.CurrentlyPlayedTutorial!.IsOverWith(trigger))
        {
            KillSilently();
        }
        else if (IsPlayingTutorial)
        {
            OrGiveWay(() => ExecuteEventsGroup(trigger)).Forget();
        }
    }

    /// <summary>A lesson that fails halfway could leave the game half locked.</summary>
    private async Task OrGiveWay(Func<Task> play)
    {
        var run = _waits;
        try
        {
            await play();
        }
        catch
        {
            // One that the end of the program cuts short has its time before it.
            if (run == _waits && _client.IsAlive())
            {
                KillSilently();
            }

            throw;
        }
    }

    /// <summary>Plays the next group if this is what it waits for. An announcement that comes too early is lost.</summary>
    private async Task ExecuteEventsGroup(TutorialTriggerProperties trigger)
    {
        while (NextEventsGroup is { } group && group.CanBeTriggeredBy(trigger))
        {
            var (run, tutorial) = (_waits, _moduleData.CurrentlyPlayedTutorial!);
            OnEventGroupTriggered?.Invoke(group);

            // Already now: the following group may have its own moment while this one goes on.
            var index = _moduleData.CurrentEventsGroupIndex++;
            ShowStep(index + 1);
            await Task.WhenAll(group.Events.Select(_listeners.OnPlayEvent));
            if (run != _waits || _moduleData.CurrentlyPlayedTutorial is null)
            {
                return;
            }

            var next = tutorial.EventsGroups.ElementAtOrDefault(_moduleData.CurrentEventsGroupIndex)?.TriggerProperties;
            var isLast = !_moduleData.IsEndingTutorial && next is null or { TriggerCondition: TutorialEnd };
            _analytics.Track(new TutorialStepAnalyticEvent(tutorial.Name, index, $"{group.TriggerProperties.TriggerCondition}", isLast));
            if (isLast)
            {
                EndTutorial();
                return;
            }

            switch (next?.TriggerCondition)
            {
                case WaitForSeconds:
                    Broadcaster.Broadcast(new WaitForSecondsEvent(next.SecondsToWait));
                    return;
                case WaitForFrames:
                    Broadcaster.Broadcast(new WaitForFramesEvent(next.FramesToWait));
                    return;
            }

            trigger = new TutorialTriggerProperties(PreviousEventsFinished);
        }
    }

    /// <summary>Behind the last step nothing is waited for.</summary>
    private void ShowStep(int index)
    {
        Broadcaster.Broadcast(new SetTutorialStepViewerVisibilityEvent(HasMoreEventsToPlay));
        Broadcaster.Broadcast(new UpdateTutorialStepViewerEvent(index, NextEventsGroup?.GetGroupName() ?? string.Empty));
    }

    private void EndTutorial()
    {
        _moduleData.IsEndingTutorial = true;
        Finish();
        _listeners.OnTutorialEnd();
        Broadcaster.Broadcast(new TutorialEndEvent());
        (_moduleData.CurrentlyPlayedTutorial, _moduleData.IsEndingTutorial) = (null, false);
        _listeners.OnTutorialExited();
    }

    /// <summary>Gives way at once, and gives back what the lesson had forbidden.</summary>
    private void KillSilently()
    {
        if (!IsPlayingTutorial)
        {
            return;
        }

        // What its objects were waited for goes on with them, and must not begin the next step.
        _waits = null;
        Finish();
        Broadcaster.Broadcast(new TutorialEndEvent());
        _listeners.OnTutorialKilledSilently();
        _moduleData.CurrentlyPlayedTutorial = null;
        (_moduleData.CanOpenAthleteScreen, _moduleData.CanShowLoading) = (true, true);
    }

    private void Finish()
    {
        var name = _moduleData.CurrentlyPlayedTutorial!.Name;
        _client.Modules.Replace<IServerModule>((BaseModule)_server);
        _summary.SetShouldShowTapToContinueButton(true);
        _attribution.TrackEvent("sng_tutorial_complete", new Dictionary<string, object> { ["sng_attr_content"] = name });
        OnTutorialEnded?.Invoke();
        _client.Preferences.DeleteKey(TutorialData.TutorialSpecificLoadingScreenAsset);
        _client.Preferences.Save();
    }
}
