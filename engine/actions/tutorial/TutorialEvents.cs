/*
 * Carries tutorial news as plain records: completion and restart hold no data, while a new chapter
 * brings its setup.
 */
using Engine.Board;
using Engine.Board.Events;
using Engine.Board.Tutorial;

namespace Engine.Actions.Tutorial;

public sealed record TutorialCompleteEvent;

/// <summary>The board is another object from now on.</summary>
public sealed record TutorialRestartChapterEvent;

/// <summary>
/// Camera, Markers and InitialAthleteToSelect may be null.
/// </summary>
public sealed record TutorialNewChapterEvent(
    List<AthleteData> Athletes,
    List<TutorialMissionProgressData> Missions,
    TutorialUIData UI,
    List<TutorialMissionData> Guides,
    BoardCameraEvent? Camera,
    float SecondsLeft,
    List<TutorialMarkerData>? Markers,
    string? InitialAthleteToSelect);
