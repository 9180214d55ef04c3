using Scene.Animation;

namespace Client.Features.Athletes;

public enum RenderEntityType
{
    Athlete = 0,

    /// <summary>Does nothing that all athletes are told to do.</summary>
    Coach = 1,
}

/// <summary>An athlete is there and waits for a frame.</summary>
public sealed record CreateRendererEvent(
    int ViewId, string AthleteId, string TemplateId, GBMetaAthlete Athlete, RenderEntityType EntityType, AlignmentParameters Alignment);

/// <summary>From now on this athlete stands in that frame.</summary>
public sealed record SetAthleteRendererEvent(
    int ViewInstanceId, GBAthleteUIRenderer AthleteRenderer, string TeamplateId, AlignmentParameters Alignment);

/// <param name="Newest">Athletes who have come after this object stay.</param>
public sealed record CleanupRenderersEvent(int Newest = int.MaxValue);

/// <param name="Id">The frame.</param>
/// <param name="IsVisible">Whether the athlete is seen in it.</param>
public sealed record SetAthleteVisibleEvent(int Id, bool IsVisible);

/// <param name="Id">The athlete's template.</param>
/// <param name="Animation">What it does wherever it stands.</param>
public sealed record PlayAnimationOnMetaAthleteEvent(string Id, MetaAthletesAnimationsEnum Animation);

public sealed record SetAnimatorPausedEvent(bool Paused, string TemplateId);

public sealed record SetAthleteEnabledEvent(string TemplateId, bool Enabled);

public sealed record ChangeRenderedAthleteAnimationEvent(string AthleteId, AnimatorDefinition OverrideController);

/// <summary>Sets off something in the animator of athletes in frames: one of the player's athletes, or all of a template.</summary>
/// <param name="AthleteId">The player's own athlete.</param>
/// <param name="TriggerHash">The trigger's name.</param>
/// <param name="TemplateId">Who else it is for; all without one.</param>
public sealed record SetTriggerHashEvent(string? AthleteId, string TriggerHash, string? TemplateId);

/// <summary>The same for something that stays on or off.</summary>
public sealed record SetBoolHashEvent(string? AthleteId, string Hash, bool Value, string? TemplateId);
