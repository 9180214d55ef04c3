namespace Client.Features.Tutorial;

public sealed record WaitForSecondsEvent(float Seconds);

public sealed record WaitForFramesEvent(float Frames);

public sealed record SetTutorialStepViewerVisibilityEvent(bool IsVisible);

public sealed record UpdateTutorialStepViewerEvent(int StepIndex, string GroupName);

/// <summary>The lesson is over, however it ended.</summary>
public sealed record TutorialEndEvent;

/// <summary>To those that were made from the view of that name.</summary>
public sealed record DestroyTutorialObjectEvent(string Id);
