namespace Client.Match.Presentation.Missions;

/// <summary>Asks the view for an animation. It completes the source when that is over, or at once when there is nothing to show.</summary>
public abstract record MissionAnimationEvent(MatchMissionType MissionType)
{
    public TaskCompletionSource Source { get; } = new();
}

public sealed record ShowMissionEvent(MatchMissionType MissionType, int Target) : MissionAnimationEvent(MissionType);

public sealed record UpdateMissionEvent(MatchMissionType MissionType, int From, int To, int Target);

public sealed record CompleteMissionEvent(MatchMissionType MissionType) : MissionAnimationEvent(MissionType);

public sealed record ClearMissionEvent(MatchMissionType MissionType, bool Immediate) : MissionAnimationEvent(MissionType);

public sealed record ShowFailurePromptEvent(MatchMissionType MissionType) : MissionAnimationEvent(MissionType);

public sealed record HideFailurePromptsEvent;
