namespace Client.Ui.Locks;

public sealed record SetMetaInputLockEvent(bool Enabled);
