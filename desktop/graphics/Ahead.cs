namespace Sixaside.Graphics;

/// <summary>Something that is made beside the main thread, from now on. Asking for it too early waits for it.</summary>
internal sealed class Ahead<T>
{
    private readonly Lazy<T> _made;

    public Ahead(Func<T> make)
    {
        _made = new Lazy<T>(make);
        _ = Task.Run(() => _made.Value);
    }

    /// <summary>Whether it can be had at once.</summary>
    public bool IsReady => _made.IsValueCreated;

    public T Value => _made.Value;
}
