using Client.Core;
using Client.Core.Controllers;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Input;
using Client.Match.Presentation.Cameras;
using Client.Match.Presentation.Cutscenes;
using Client.Match.Presentation.Missions;
using Client.Match.Score;
using Client.Match.Selection;
using Client.Match.Timer;
using Engine.Actions.Tutorial;
using Engine.Board.Events;

namespace Client.Match.Tutorial;

/// <summary>Sets the scene of a chapter: who is there, what can be pressed, and the card that says what to do.</summary>
internal sealed class ChapterStage(BaseClient client)
{
    // By then the pitch is out of sight.
    private static readonly TimeSpan CutsceneCovers = TimeSpan.FromSeconds(0.34);

    private readonly MatchTutorialData _data = client.GetRecord<MatchTutorialData>();
    private readonly ChapterRules _rules = new(client);
    private readonly MatchMissionFactory _missionFactory = new();
    private readonly IMatchModule _match = client.Modules.Get<IMatchModule>();
    private readonly IMatchActorsModule _actors = client.Modules.Get<IMatchActorsModule>();
    private readonly IMatchSelectionModule _selection = client.Modules.Get<IMatchSelectionModule>();
    private readonly IMatchInputModule _input = client.Modules.Get<IMatchInputModule>();
    private readonly IMatchTimerModule _timer = client.Modules.Get<IMatchTimerModule>();
    private readonly IMatchScoreModule _score = client.Modules.Get<IMatchScoreModule>();
    private readonly IMatchCameraModule _camera = client.Modules.Get<IMatchCameraModule>();
    private readonly IMatchMissionModule _missions = client.Modules.Get<IMatchMissionModule>();
    private readonly ICutsceneModule _cutscenes = client.Modules.Get<ICutsceneModule>();
    private readonly IMatchUIVisibilityController _matchUI = client.Controllers.Get<IMatchUIVisibilityController>();
    private Task _cards = Task.CompletedTask;

    public void Begin(TutorialNewChapterEvent chapter, bool isFirst)
    {
        if (chapter.SecondsLeft > 0f)
        {
            _timer.SetDuration((int)chapter.SecondsLeft);
        }
        else if (!isFirst)
        {
            // Somebody is there, and cannot do it or does not want to.
            _timer.SetDuration(MatchTutorialData.ChapterPatience);
        }

        _match.RefreshBoard();
        if (chapter.InitialAthleteToSelect is { } athlete && _match.GetAthleteData(athlete) != null)
        {
            _selection.Select(athlete);
        }

        ShowButtons();
        Look(chapter.Camera, isFirst);
        _rules.ShowButtons(chapter.UI);
        _rules.ShowMarkers(chapter);
        _cards = ShowGuides(chapter, _cards);
        _actors.IntroduceNewActors(chapter.Athletes.ConvertAll(newcomer => newcomer.Id)).Forget();
    }

    /// <summary>One of the team takes it hard, and behind that picture all go back to where the chapter began.</summary>
    public async Task ShowFailure(TutorialNewChapterEvent chapter)
    {
        _matchUI.OnHideMatchUI();
        client.Attempt(() => _missions.ShowFailurePrompt(_missionFactory.GetTypeOf(chapter.Guides.FirstOrDefault()))).Forget();
        var cutscene = client.Attempt(() => _cutscenes.Play(MatchTutorialData.ChapterFailedCutsceneName));
        await Task.Delay(CutsceneCovers, client.Time);
        if (_data.CurrentChapter == chapter)
        {
            _match.RefreshBoard();
            _actors.RepositionActors();
            _selection.SelectClosestToBall();
            ShowButtons();
        }

        await cutscene;

        // A ball that was still being played may have completed the chapter meanwhile. Then the next one waits for its buttons.
        if (_data.IsLessonOn)
        {
            _matchUI.OnShowMatchUI();
        }
    }

    public void PlayOn(TutorialNewChapterEvent chapter)
    {
        _rules.ShowMarkers(chapter);
        _actors.StartActors();
        _timer.Play();
    }

    /// <summary>Nobody waits for the cards: whoever is quick has done the next thing before he has been asked for it.</summary>
    private async Task ShowGuides(TutorialNewChapterEvent chapter, Task before)
    {
        await before;
        await client.Attempt(async () =>
        {
            await _missions.CompleteAll();
            await _missions.Clear(immediate: false);
            if (_data.CurrentChapter == chapter)
            {
                _score.AllowToShow(chapter.UI.DisplayScore);
                _score.SetVisible(chapter.UI.DisplayScore);
                _timer.SetVisibility(!chapter.UI.HideCountdown);
                await Task.WhenAll(chapter.Guides.Select(guide => _missions.StartMission(_missionFactory.Create(guide))));
            }
        });
        if (_data.CurrentChapter == chapter && chapter.UI.CompleteGuideEarly)
        {
            _missions.Clear(chapter.UI.CompleteGuideDelay).Forget();
        }
    }

    private void ShowButtons() => _input.SetState(_selection.HasBall ? MatchInputState.Offence : MatchInputState.Defense);

    private void Look(BoardCameraEvent? camera, bool isFirst)
    {
        if (camera is BoardCameraAreaLockEvent { Area: var area })
        {
            _camera.ObserveArea($"{area}", immediate: isFirst);
        }
        else
        {
            _camera.FollowBall();
        }
    }
}
