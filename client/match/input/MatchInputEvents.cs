using Client.Features.Skills;

namespace Client.Match.Input;

public sealed record SetAllButtonsEnabledEvent(bool IsEnabled, bool Immediate);

public sealed record SetButtonEnabledEvent(InputButtonType Type, bool Enabled, bool IsImmediate);

/// <param name="State">Which buttons the user needs.</param>
/// <param name="DisplayActionButtons">Not while the ball is on its way between two of the user's athletes.</param>
/// <param name="IsKickOffState">Play is about to begin or to go on.</param>
public sealed record SetInputPanelEvent(MatchInputState State, bool DisplayActionButtons, bool IsKickOffState);

public sealed record SetInputPanelVisibilityEvent(bool IsVisible);

public sealed record SetInputHighlightEvent(InputButtonType Button, ButtonHighlightType Highlight);

/// <summary>Asks the panel whether the user wants to sprint.</summary>
public sealed class GetIsSprintingEvent
{
    public bool Result { get; set; }
}

/// <summary>The selected athlete's skills, as far as it has any that need a button.</summary>
public sealed record UpdateSkillsButtonsEvent(SkillButtonViewData? OffensiveSkill, SkillButtonViewData? DefensiveSkill);

/// <param name="Id">The skill.</param>
/// <param name="Category">What kind of skill it is.</param>
/// <param name="Icon">The name of its picture.</param>
/// <param name="Vfx">The button's effect for it.</param>
public sealed record SkillButtonViewData(string Id, SkillCategory Category, string? Icon, string? Vfx);

public sealed record StartIntensityEvent(bool WithSlider, float MaxIntensity);

public sealed record StopIntensityEvent;

public sealed record ResetIntensityEvent;

/// <summary>Asks the bar how long the button has been held.</summary>
public sealed class GetIntensityDurationEvent
{
    public float Duration { get; set; }
}

public sealed record MaxIntensityReachedEvent;
