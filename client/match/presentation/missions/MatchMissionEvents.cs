namespace Client.Match.Presentation.Missions;

/// <summary>Asks the view for an animation. It completes the source when that is over, or at once when there is nothing to show.</summary>
public abstract record MissionAnimationEvent
{
    public TaskCompletionSource Source { get; } = new();
}

public sealed record ShowMissionEvent(MatchMissionType Type, int Target) : MissionAnimationEvent;

public sealed record UpdateMissionEvent(MatchMissionType Type, int From, int To, int Target);

public sealed record CompleteMissionEvent(MatchMissionType MissionType) : MissionAnimationEvent;

public sealed record ClearMissionEvent(bool Immediate, MatchMissionType MissionType) : MissionAnimationEvent;

public sealed record ShowFailurePromptEvent(MatchMissionType Type) : MissionAnimationEvent;

public sealed record HideFailurePromptsEvent;
