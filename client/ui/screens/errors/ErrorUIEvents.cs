namespace Client.Ui.Screens.Errors;

/// <param name="ErrorCode">Whose popup it is.</param>
/// <param name="TimeOut">How long the game goes on trying, in seconds.</param>
public sealed record SetTimeoutEvent(long ErrorCode, float TimeOut);

public sealed record CloseErrorPopupEvent(long ErrorCode);
