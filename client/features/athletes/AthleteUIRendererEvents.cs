using Scene.Animation;

namespace Client.Features.Athletes;

/// <summary>An athlete is there and waits for a frame.</summary>
public sealed record CreateRendererEvent(
    int ViewId, string AthleteId, string TemplateId, GBMetaAthlete Athlete, AlignmentParameters Alignment);

/// <summary>From now on this athlete stands in that frame.</summary>
public sealed record SetAthleteRendererEvent(
    int ViewInstanceId, GBAthleteUIRenderer AthleteRenderer, string TeamplateId, AlignmentParameters Alignment);

/// <param name="Newest">Whoever has come after this object stays.</param>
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
