using Client.Core.Records;

namespace Client.Ui.Screens.Locks;

public sealed class InputLockData : BaseDataRecord
{
    public const string InputLockRoot = "InputLockRoot";

    public bool IsLocked { get; set; }

    public override string GetJSONName() => "inputLocker";
}
