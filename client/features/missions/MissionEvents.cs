using Client.Ui.Widgets;
using Scene.Views;

namespace Client.Features.Missions;

/// <summary>How missions stand in a match, one widget each.</summary>
public sealed record MissionProgressEvent(IReadOnlyList<WidgetData> WidgetData);

/// <param name="ProgressionTemplate">What each of them looks like.</param>
public sealed record InitMissionRootEvent(ViewTemplate ProgressionTemplate);

/// <summary>Takes the widgets away that are there. The view that holds them completes the source when they are gone.</summary>
public sealed record DestroyMissionWidgetsEvent(TaskCompletionSource CompletionSource);

/// <summary>Closes the open room.</summary>
public sealed record DestroyQuestsRootEvent;

public sealed record DestroyMissionTopBarEvent;

/// <summary>The open room is hidden while a new athlete is presented, or comes back.</summary>
public sealed record SetMissionsSceneVisibilityEvent(bool Visible);

/// <param name="Chapter">From 1.</param>
/// <param name="Completed">So many missions of it are done.</param>
/// <param name="Total">So many there are.</param>
/// <param name="EndsAt">When its time is over, in UTC.</param>
public sealed record UpdateMissionTopBarEvent(int Chapter, int Completed, int Total, DateTime EndsAt);
