/*
 * Leads the player from chapter to chapter. The constructor sets up the starting chapter on the
 * script's board; after that UpdateChapterStatus takes the board and events, marks missions as
 * done and moves on when the chapter is complete. Failure is separate: the caller asks
 * IsChapterFail and gets a fresh board from RestartChapter.
 */
using Engine.Board.Events;
using Engine.Bots.Parser;
using Newtonsoft.Json;

namespace Engine.Board.Tutorial;

/// <summary>One mission of the current chapter. Once completed it stays so.</summary>
public sealed class TutorialMissionProgressData(TutorialMissionData missionData)
{
    public TutorialMissionData MissionData { get; } = missionData;

    public bool IsCompleted { get; private set; }

    /// <summary>
    /// Once completed, the mission is not asked again.
    /// </summary>
    public bool CheckMissions(BoardData board, List<BoardEvent> events) =>
        IsCompleted = IsCompleted || MissionData.CheckMissions(board, events);
}

/// <summary>Follows the player through the chapters.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class TutorialProgressData
{
    private readonly TutorialData _tutorialData;
    /// <summary>
    /// No chapter has index -1, so the first InitNewChapter does the full setup.
    /// </summary>
    private int _initializedChapter = -1;

    public TutorialProgressData(TutorialData tutorialData, int currentChapterIndex)
    {
        _tutorialData = tutorialData;
        // Must be set before InitNewChapter, which reads CurrentChapter through it.
        CurrentChapterIndex = currentChapterIndex;
        ChapterInitialBoard = tutorialData.Board;
        InitNewChapter(tutorialData.Board);
    }

    [JsonProperty("current-chapter")]
    public int CurrentChapterIndex { get; private set; }

    public List<TutorialMissionProgressData> CurrentMissions { get; private set; } = [];

    public bool IsTutorialComplete { get; private set; }

    /// <summary>The board as it was when the chapter began.</summary>
    public BoardData ChapterInitialBoard { get; private set; }

    public TutorialChapterData CurrentChapter => _tutorialData.Chapters[CurrentChapterIndex];

    public Dictionary<string, BTreeCompositeData> Trees => _tutorialData.Trees;

    /// <summary>Sets the clock, and the first time also the athletes and the missions.</summary>
    public void InitNewChapter(BoardData board)
    {
        if (CurrentChapter.SetTimeLeft(board, out var viewTime))
        {
            board.UpdateTime(viewTime);
        }

        // A second call for the same chapter, as with a restarted board, sets the clock and keeps
        // missions and snapshot.
        if (_initializedChapter == CurrentChapterIndex)
        {
            return;
        }

        _initializedChapter = CurrentChapterIndex;
        foreach (var athlete in CurrentChapter.Athletes)
        {
            board.TryAddAthlete(athlete.Id, athlete);
        }

        // Cloned after clock and athletes are set, so a restart has both and play does not alter
        // the snapshot.
        ChapterInitialBoard = board.Clone();
        CurrentMissions = CurrentChapter.Missions.ConvertAll(mission => new TutorialMissionProgressData(mission));
    }

    public void UpdateChapterStatus(BoardData board, List<BoardEvent> events, out bool isChapterComplete, out bool isTutorialComplete)
    {
        foreach (var mission in CurrentMissions)
        {
            mission.CheckMissions(board, events);
        }

        isChapterComplete = IsChapterComplete(board);
        if (isChapterComplete)
        {
            // With three chapters, finishing index 2 ends the tutorial and the index stays at 2,
            // so CurrentChapter remains valid.
            if (CurrentChapterIndex + 1 == _tutorialData.Chapters.Count)
            {
                IsTutorialComplete = true;
            }
            else
            {
                CurrentChapterIndex++;
                InitNewChapter(board);
            }
        }

        isTutorialComplete = IsTutorialComplete;
    }

    /// <summary>
    /// One completed mission is enough, however many there are. A chapter without missions lasts
    /// until its time is up.
    /// </summary>
    public bool IsChapterComplete(BoardData board) =>
        CurrentMissions.Count == 0 ? board.IsTimeComplete() : CurrentMissions.Exists(m => m.IsCompleted);

    /// <summary>
    /// Once UpdateChapterStatus has moved on, this asks the fails of the next chapter.
    /// </summary>
    public bool IsChapterFail(BoardData board, List<BoardEvent> executeValue) =>
        CurrentChapter.Fails.Exists(fail => fail.CheckFail(board, executeValue));

    /// <summary>
    /// The chapter's first board again. Its clock starts at the seconds that were left then, not at the full duration.
    /// </summary>
    public BoardData RestartChapter() => new(ChapterInitialBoard.Clone(), newStartAt: -1);
}
