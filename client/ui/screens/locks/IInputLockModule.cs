namespace Client.Ui.Screens.Locks;

/// <summary>Keeps the player from pressing anything while the server works on what was pressed last.</summary>
public interface IInputLockModule
{
    bool IsLocked { get; }

    /// <summary>The last call counts, whatever may still be under way.</summary>
    void SetLock(bool isLocked);

    /// <summary>
    /// Does something while nothing can be pressed. Of works within each other, the outermost frees the player, however it ends.
    /// </summary>
    Task<T> During<T>(Func<Task<T>> work);

    /// <inheritdoc cref="During{T}"/>
    Task During(Func<Task> work) => During(async () =>
    {
        await work();
        return true;
    });
}

/// <summary>The view only listens.</summary>
public interface IInputLockModuleInternal;
