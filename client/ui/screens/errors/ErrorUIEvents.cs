namespace Client.Ui.Screens.Errors;

/// <param name="TimeOut">How long the game goes on trying, in seconds. The bars of all popups begin anew with it.</param>
public sealed record SetTimeoutEvent(float TimeOut);

public sealed record CloseErrorPopupEvent(long ErrorCode);
