namespace Client.Features.Lobby;

public sealed record VisibilityEvent(bool Visible);

public sealed record DestroyLobby;

/// <summary>The chosen bet, in the lobby and after a match alike.</summary>
/// <param name="MathType">Its name.</param>
/// <param name="EnergyCost">What it takes once there are no free matches left.</param>
/// <param name="Multiplier">How much more it brings.</param>
/// <param name="ShowBetPopup">Whether to say what the new choice brings.</param>
/// <param name="ShowNotification">Whether there are new ones: all have been presented, and the player has not tried one yet.</param>
/// <param name="FreeMatches">How often it costs nothing.</param>
/// <param name="HasOthers">Whether there is another one to step on to.</param>
public sealed record UpdateBetVisualsEvent(
    string MathType, int EnergyCost, int Multiplier, bool ShowBetPopup, bool ShowNotification, FreeMatches? FreeMatches, bool HasOthers);

public sealed record FreeGamesTicketsVisibilityEvent(bool IsVisible);

public sealed record ShowNewBetsEvent(IReadOnlyList<NewBetViewData> NewBets);

/// <summary>What a bubble says about a bet, and the button below it.</summary>
/// <param name="MathType">Its name.</param>
/// <param name="Multiplier">How much more it brings.</param>
/// <param name="EnergyCost">What it takes.</param>
public sealed record NewBetViewData(string MathType, int Multiplier, int EnergyCost)
{
    public NewBetViewData(BetData bet)
        : this(bet.Difficulty, Math.Max(bet.Multiplier, 1), bet.Energy)
    {
    }
}

/// <summary>The athlete comes in.</summary>
public sealed record PlayAthleteEnterAnimationEvent
{
    /// <summary>The answer of the view: the athlete who comes in. Empty as long as the coach stands there.</summary>
    public string TemplateId { get; set; } = string.Empty;
}

public sealed record UpdateLobbyPlayerIdentityEvent(string Nickname);

/// <summary>The player pushes the screen to one side; so many units to the right.</summary>
public sealed record ScrollMovedEvent(float Delta);

public sealed record ScrollCompletedEvent;

/// <summary>There is something better to see than the side bar.</summary>
public sealed record HideSideBarEvent;

public sealed record ShowSideBarEvent;

/// <summary>A row of widgets is whole: they need their places before anything can be found among them.</summary>
public sealed record LayoutEvent;

/// <summary>Scrolls a row to the widget with this id.</summary>
public sealed record JumpToWidgetEvent(string Id);

/// <summary>Scrolls a row to the widget at this place; beyond the end, to the last one.</summary>
public sealed record JumpToWidgetIndexEvent(int Index);
