using Client.Core.Records;

namespace Client.Ui.Screens.Locks;

public sealed class InputLockData : BaseDataRecord
{
    public const string InputLockRoot = "InputLockRoot";

    /// <summary>Of those who have locked and not unlocked.</summary>
    public List<object> Locks { get; } = [];

    public bool IsLocked => Locks.Count > 0;

    public override string GetJSONName() => "inputLocker";
}
