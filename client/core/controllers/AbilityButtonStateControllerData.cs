namespace Client.Core.Controllers;

public enum AbilitiesButtonState
{
    Selected = 0,
    Confirmed = 1,
    PreConfirmed = 2,
}

/// <param name="State">How far the player is with the button of an ability.</param>
/// <param name="ActionID">The ability.</param>
public sealed record AbilityButtonStateControllerData(AbilitiesButtonState State, string ActionID);
