namespace Client.Core.Tools;

/// <summary>Something taken for a while, such as the player's input. Disposing it gives it back, once.</summary>
public sealed class Taken(Action giveBack) : IDisposable
{
    private Action? _giveBack = giveBack;

    public void Dispose()
    {
        var giveBack = _giveBack;
        _giveBack = null;
        giveBack?.Invoke();
    }
}
