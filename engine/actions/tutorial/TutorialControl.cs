using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Engine.Board.Tutorial;
using Engine.Bots;
using Engine.Bots.Parser;

namespace Engine.Actions.Tutorial;

/// <summary>
/// The engine of the guided match. After every step it looks whether the chapter has failed or is complete,
/// and it gives the bots the trees and the zones that the chapter wants.
/// </summary>
public sealed class TutorialControl : MatchControl
{
    private TutorialControl(ConfigSuite config, TutorialData tutorial)
        : base(config, tutorial.Board)
    {
        Tutorial = new TutorialProgressData(tutorial, 0);
        AdjustAthletes();
    }

    public event Action<TutorialCompleteEvent>? OnTutorialComplete;

    public event Action<TutorialNewChapterEvent>? OnTutorialNewChapter;

    public event Action<TutorialRestartChapterEvent>? OnTutorialRestartChapter;

    public TutorialProgressData Tutorial { get; }

    public static TutorialControl Use(ConfigSuite config, TutorialData tutorial) => new(config, tutorial);

    public override GPEResult<List<BoardEvent>> ExecuteAction(AthleteAction action, BoardTimeViewData timeViewData) =>
        CheckTutorialStatus(ExecuteActionInZone(action, timeViewData, Tutorial.CurrentChapter.GetMoveZone(action.AthleteId)));

    public override GPEResult<List<BoardEvent>> ExecuteCollisionEvent(IntentChallengeEvent intentEvent, BoardTimeViewData timeViewData) =>
        CheckTutorialStatus(base.ExecuteCollisionEvent(intentEvent, timeViewData));

    public override GPEResult<List<BoardEvent>> ExecuteCollisionAction(
        AthleteActionType collision, string athleteId, BoardTimeViewData timeViewData) =>
        CheckTutorialStatus(base.ExecuteCollisionAction(collision, athleteId, timeViewData));

    public override GPEResult<List<BoardEvent>> SetLooseBall(BoardTimeViewData timeViewData) =>
        CheckTutorialStatus(base.SetLooseBall(timeViewData));

    /// <summary>The list ends with the goal once more, after everything that it has caused.</summary>
    public override GPEResult<List<BoardEvent>> Goal(AthleteTeamSide side)
    {
        var goal = base.Goal(side);
        goal.Value?.Add(new GoalEvent(side));

        return CheckTutorialStatus(goal);
    }

    /// <summary>The clock does not end a tutorial.</summary>
    public override bool IsMatchComplete() => Tutorial.IsTutorialComplete;

    /// <summary>What the current chapter shows. The first chapter is not announced: ask for it.</summary>
    public TutorialNewChapterEvent GetTutorialChapterEvent()
    {
        var chapter = Tutorial.CurrentChapter;

        return new TutorialNewChapterEvent(
            chapter.Athletes, Tutorial.CurrentMissions, chapter.UI, chapter.Guides, chapter.InitialCameraEvent, chapter.SecondsLeft,
            chapter.Markers, chapter.InitialSelection);
    }

    public override AthleteBlackboard GetAthleteBlackboard(string athleteId, PickActionPayload? payload) =>
        new(Config, ActionExecutionManager.Context, Board, athleteId, TeamSync, payload, Tutorial.CurrentChapter.GetMoveZone(athleteId));

    public GPEResult<List<BoardEvent>> CheckTutorialStatus(GPEResult<List<BoardEvent>> execute)
    {
        if (!execute.Ok)
        {
            return execute;
        }

        if (Tutorial.IsChapterFail(Board, execute.Value))
        {
            RestartChapter();
            return execute;
        }

        Tutorial.UpdateChapterStatus(Board, execute.Value, out var isChapterComplete, out var isTutorialComplete);
        if (isTutorialComplete)
        {
            OnTutorialComplete?.Invoke(new TutorialCompleteEvent());
        }
        else if (isChapterComplete)
        {
            TutorialNewChapter();
        }

        return execute;
    }

    public void TutorialNewChapter()
    {
        AdjustAthletes();
        OnTutorialNewChapter?.Invoke(GetTutorialChapterEvent());
    }

    public void RestartChapter()
    {
        Board = Tutorial.RestartChapter();
        Board.Init(Config);

        // No action ends the contests of the old board any more. Left open, they would spoil the first tackle on the new one.
        ActionExecutionManager.Context.ClearChallenge(ChallengeActionType.InTransition);
        ActionExecutionManager.Context.ClearChallenge(ChallengeActionType.Tackle);

        // What bots remember, such as whom they mark, stands on the old board.
        foreach (var tree in AthletesBTrees.Values.SelectMany(trees => trees.Values))
        {
            tree.Root.ResetState();
        }

        foreach (var side in TeamSync.Values)
        {
            side.MatchUps.Clear();
        }

        OnTutorialRestartChapter?.Invoke(new TutorialRestartChapterEvent());
    }

    public void AdjustAthletes()
    {
        var chapter = Tutorial.CurrentChapter;
        var controlTrees = chapter.UI.Controls
            .Where(control => !string.IsNullOrEmpty(control.ActionTree))
            .ToDictionary(control => ActionsCatalogConfig.GetCoreActionId(control.ActionType), control => control.ActionTree!);

        foreach (var athlete in Board.Athletes.Values)
        {
            // Athletes of this chapter have come without stamina.
            if (!athlete.HasStamina(AthleteStaminaType.Sprint))
            {
                athlete.Init(Config.Actions);
            }

            Dictionary<string, BTreeCompositeData> alternates = [];
            AddTree(athlete.Id, chapter.GetAdjustment(athlete.Id)?.TreeId);
            foreach (var (actionId, treeId) in controlTrees)
            {
                AddTree(actionId, treeId);
            }

            AthletesBTrees[athlete.Id] = Config.BTrees.BuildTrees(athlete, alternates);

            void AddTree(string key, string? treeId)
            {
                if (treeId is not null && Tutorial.Trees.TryGetValue(treeId, out var tree))
                {
                    alternates.Add(key, tree);
                }
            }
        }
    }
}
