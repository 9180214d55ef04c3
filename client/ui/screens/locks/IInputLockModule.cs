namespace Client.Ui.Screens.Locks;

/// <summary>Keeps the player from pressing anything while something goes on that a press would disturb.</summary>
public interface IInputLockModule
{
    bool IsLocked { get; }

    /// <summary>
    /// For a way that locks at one end and frees the player at the other: the last call counts. It does not
    /// end a lock by <see cref="Take"/>.
    /// </summary>
    void SetLock(bool isLocked);

    /// <summary>Nothing can be pressed until the result is disposed: <c>using var input = _inputLock.Take();</c></summary>
    IDisposable Take();
}

public interface IInputLockModuleInternal
{
    /// <summary>Whether a request has no answer yet.</summary>
    bool IsServerAsked { get; }
}
