using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Input;
using Client.Match.Presentation.Cameras;
using Client.Match.Presentation.Cutscenes;
using Client.Match.Presentation.Missions;
using Client.Match.Score;
using Client.Match.Selection;
using Client.Match.Setup;
using Client.Match.Timer;
using Client.Platform.Analytics;
using Client.Ui.Sound;
using Engine.Actions.Tutorial;
using Engine.Board;
using Engine.Board.Events;
using Engine.Board.Tutorial;
using Newtonsoft.Json.Linq;
using MatchState = Client.Core.Controllers.MatchState;

namespace Client.Match.Tutorial;

/// <summary>
/// Shows the chapters of a match that is a lesson. The match engine follows the player through them: it says when one begins, when it has
/// to begin anew, and when all are done.
/// </summary>
[RegisteredAs<IMatchTutorialModule>]
public sealed class MatchTutorialModule(BaseClient client)
    : BaseModule<MatchTutorialData>(client), IMatchTutorialModule, ITutorialEventController, IMatchUIVisibilityController, IMatchStateController
{
    // By then the pitch is out of sight.
    private static readonly TimeSpan CutsceneCovers = TimeSpan.FromSeconds(0.34);

    private static readonly SimpleEffectDesign Whistle = new() { Clip = "whistle-end" };

    private const int PracticeDoneStep = 8;
    private const int MatchBeginsStep = 9;

    private readonly MatchMissionFactory _missionFactory = new();
    [Neighbour] private readonly IBoardProvider _boards = null!;
    [Neighbour] private readonly IBoardSetter _boardSetter = null!;
    [Neighbour] private readonly IEngineHandler _engine = null!;
    [Neighbour] private readonly ITutorialSequenceModule _sequence = null!;
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IMatchActorsModule _actors = null!;
    [Neighbour] private readonly IMatchSelectionModule _selection = null!;
    [Neighbour] private readonly IMatchInputModule _input = null!;
    [Neighbour] private readonly IPlayerActionModule _player = null!;
    [Neighbour] private readonly IMatchTimerModule _timer = null!;
    [Neighbour] private readonly IMatchScoreModule _score = null!;
    [Neighbour] private readonly IMatchCameraModule _camera = null!;
    [Neighbour] private readonly IMatchMissionModule _missions = null!;
    [Neighbour] private readonly ICutsceneModule _cutscenes = null!;
    [Neighbour] private readonly IMatchUIVisibilityController _matchUI = null!;
    [Neighbour] private readonly IIsUiVisible _visibility = null!;
    [Neighbour] private readonly ISoundPlayerModule _sounds = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    private ChapterRules _rules = null!;
    private Task _cards = Task.CompletedTask;

    public override void OnInit() => _rules = new ChapterRules(_client);

    public bool IsStateAllowed(ActionState state) => _moduleData.AllowedStates.GetValueOrDefault(state, defaultValue: true);

    public async Task StartTutorialFromJson(string script)
    {
        var document = JObject.Parse(script);
        var board = (JObject)document["board"]!;

        // It stands in for the server's match: whoever leaves this one leaves that one.
        board["id"] = _match.MatchId;
        Forget();
        _boardSetter.SetBoardData(board);
        var lesson = document.ToObject<TutorialData>()!;
        await _engine.InitAsTutorial(new TutorialData(_boards.Board!, lesson.Chapters, lesson.Trees));
        await _sequence.CreateMatch();
        _matchUI.OnShowMatchUI();
        BeginChapter(_engine.GetFirstTutorialChapter()!);
        _sequence.StartMatch();
    }

    public async Task OnChapterBegan(TutorialNewChapterEvent chapter)
    {
        _moduleData.CurrentChapter = chapter;

        // The engine is still at work, and a goal is celebrated first.
        await Task.Yield();
        await UntilVisible(chapter);
        if (IsCurrent(chapter))
        {
            BeginChapter(chapter);
        }
    }

    public async Task OnChapterRestarted(TutorialRestartChapterEvent restarted)
    {
        // At once, and again when the engine is done: nobody may carry an old action into the new beginning.
        _actors.StopActors();
        await Task.Yield();
        _actors.StopActors();
        if (_moduleData.CurrentChapter is not { } chapter)
        {
            return;
        }

        // A goal is celebrated even where none was asked for. After that everybody has his new place.
        await (_visibility.IsVisible ? ShowFailure(chapter) : UntilVisible(chapter));
        if (IsCurrent(chapter))
        {
            _rules.ShowMarkers(chapter);
            _actors.StartActors();
            _timer.Play();
        }
    }

    public Task OnTutorialCompleted(TutorialCompleteEvent completed) => EndMatch();

    public async Task EndMatch()
    {
        if (_moduleData.CompletingTutorial || _moduleData.CurrentChapter is null)
        {
            return;
        }

        _moduleData.CompletingTutorial = true;
        _sounds.Play(Whistle);
        _player.SetInputAllowed(false);
        _player.SetMoveAllowed(false);
        LogStep(PracticeDoneStep);
        LogStep(MatchBeginsStep);
        await _flows.Create<TransitionToMatchSequenceFlow>().ExecuteAsync();
    }

    public void OnShowMatchUI()
    {
        if (_moduleData.CurrentChapter is { } chapter)
        {
            _timer.SetVisibility(!chapter.UI.HideCountdown);
        }
    }

    public void OnHideMatchUI()
    {
    }

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchEnd)
        {
            Forget();
        }

        return Task.CompletedTask;
    }

    private bool IsCurrent(TutorialNewChapterEvent chapter) => _moduleData.CurrentChapter == chapter;

    private Task UntilVisible(TutorialNewChapterEvent chapter) =>
        TaskUtils.WaitUntil(() => _visibility.IsVisible || !IsCurrent(chapter), _client.Time);

    /// <summary>One of the team takes it hard, and behind that picture all go back to where the chapter began.</summary>
    private async Task ShowFailure(TutorialNewChapterEvent chapter)
    {
        _matchUI.OnHideMatchUI();
        _client.Attempt(() => _missions.ShowFailurePrompt(_missionFactory.GetTypeOf(chapter.Guides.FirstOrDefault()))).Forget();
        var cutscene = _client.Attempt(() => _cutscenes.Play(MatchTutorialData.ChapterFailedCutsceneName));
        await Task.Delay(CutsceneCovers, _client.Time);
        if (IsCurrent(chapter))
        {
            _match.RefreshBoard();
            _actors.RepositionActors();
            _selection.SelectClosestToBall();
            ShowPanel();
        }

        await cutscene;
        if (IsCurrent(chapter))
        {
            _matchUI.OnShowMatchUI();
        }
    }

    private void BeginChapter(TutorialNewChapterEvent chapter)
    {
        _moduleData.CurrentChapter = chapter;
        LogStep(++_moduleData.CurrentChapterIndex);
        if (chapter.Guides is [var guide, ..])
        {
            _moduleData.AllowedStates[ActionState.PickUpBall] = guide is not GoalMissionData;
        }

        // Whoever may not shoot yet does not carry the ball into a goal either.
        _moduleData.AllowedStates[ActionState.Kick] = chapter.UI.Controls.Exists(control => control.ActionType == AthleteActionType.Shot);
        if (chapter.SecondsLeft > 0f)
        {
            _timer.SetDuration((int)chapter.SecondsLeft);
        }
        else if (_moduleData.CurrentChapterIndex > 1)
        {
            // Somebody is there, and cannot do it or does not want to.
            _timer.SetDuration(MatchTutorialData.ChapterPatience);
        }

        _match.RefreshBoard();
        if (chapter.InitialAthleteToSelect is { } athlete && _match.GetAthleteData(athlete) != null)
        {
            _selection.Select(athlete);
        }

        ShowPanel();
        Look(chapter.Camera);
        _rules.ShowButtons(chapter.UI);
        _rules.ShowMarkers(chapter);
        _cards = ShowGuides(chapter, _cards);
        _actors.IntroduceNewActors(chapter.Athletes.ConvertAll(athlete => athlete.Id)).Forget();
    }

    /// <summary>Nobody waits for the cards: whoever is quick has done the next thing before he has been asked for it.</summary>
    private async Task ShowGuides(TutorialNewChapterEvent chapter, Task before)
    {
        await before;
        await _client.Attempt(async () =>
        {
            await _missions.CompleteAll();
            await _missions.Clear(immediate: false);
            if (IsCurrent(chapter))
            {
                _score.AllowToShow(chapter.UI.DisplayScore);
                _score.SetVisible(chapter.UI.DisplayScore);
                _timer.SetVisibility(!chapter.UI.HideCountdown);
                await Task.WhenAll(chapter.Guides.Select(guide => _missions.StartMission(_missionFactory.Create(guide))));
            }
        });
        if (IsCurrent(chapter) && chapter.UI.CompleteGuideEarly)
        {
            _missions.Clear(chapter.UI.CompleteGuideDelay).Forget();
        }
    }

    private void ShowPanel()
    {
        var hasBall = _selection.SelectedActor is { } athlete && _match.GetBallData().HolderID == athlete.ID;
        _input.SetState(hasBall ? MatchInputState.Offence : MatchInputState.Defense);
    }

    private void Look(BoardCameraEvent? camera)
    {
        if (camera is BoardCameraAreaLockEvent { Area: var area })
        {
            _camera.ObserveArea($"{area}", immediate: _moduleData.CurrentChapterIndex == 1);
        }
        else
        {
            _camera.FollowBall();
        }
    }

    private void LogStep(int step) => _analytics.Track(new FtueAnalyticEvent(
        _match.MatchId, MatchNumber: 1, step, _moduleData.AnalyticsIndexToStepName.GetValueOrDefault(step, string.Empty)));

    /// <summary>However the last lesson has ended, nothing of it counts in the next match.</summary>
    private void Forget()
    {
        _moduleData.CurrentChapter = null;
        _moduleData.CurrentChapterIndex = 0;
        _moduleData.CompletingTutorial = false;
        _moduleData.AllowedStates.Clear();
    }
}
