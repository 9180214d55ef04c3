namespace Client.Ui.Screens.Back;

public sealed record BackButtonVisibilityEvent(bool IsVisible);

public sealed record SetButtonLocationEvent(BackButtonCorner Corner);
