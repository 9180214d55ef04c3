namespace Client.Ui.Screens.Locks;

public sealed record SetMetaInputLockEvent(bool Enabled);
