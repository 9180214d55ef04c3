using Scene.Objects;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>
/// What the player has seen last of a scene. It stays until the scene's view has gone: so the line that leads from screen to screen brings
/// what comes next, and not an empty stage.
/// </summary>
/// <param name="view">Whose scene it is.</param>
/// <param name="cover">Covers the screen with its own picture.</param>
internal sealed class LastPicture(Component view, Func<Task<IDisposable>> cover) : IDisposable
{
    private IDisposable? _picture;

    /// <summary>Ends when everything behind it may change unseen.</summary>
    public IEnumerator<Wait> Keep()
    {
        var keeping = Take();
        yield return Wait.Until(() => keeping.IsCompleted);
    }

    public void Dispose() => _picture?.Dispose();

    private async Task Take()
    {
        _picture = await cover();
        if (!view.IsAlive())
        {
            _picture.Dispose();
        }
    }
}
