using Scene;
using Scene.Input;
using Scene.Objects;

namespace Client.Ui.Screens.Fade;

/// <summary>
/// A key that is pressed while the next screen is still on its way means that screen. The press is kept until the screen is there, unless
/// it repeats the one before: whoever does that is only impatient, and must not buy what happens to lie there.
/// </summary>
internal sealed class KeptPress(World world)
{
    // In steps. A new screen finds its focus after a few.
    private const int Patience = 15;

    private static readonly string[] Actions = [Bindings.Submit, "back"];

    private string? _last;
    private string? _kept;

    /// <summary>At the end of each step.</summary>
    public void Listen() => _last = Array.Find(Actions, world.Input.WasPressed) ?? _last;

    /// <summary>There is no screen to press it on.</summary>
    public void Keep(string action)
    {
        if (Actions.Contains(action) && action != _last)
        {
            _kept = action;
        }
    }

    public IEnumerator<Wait> Replay()
    {
        var kept = _kept;
        _kept = null;
        for (var left = kept is null ? 0 : Patience; left > 0; left--)
        {
            // Whatever has brought the screen has to end first.
            yield return Wait.NextStep;
            if (world.Input.TryPress(kept!))
            {
                yield break;
            }
        }
    }
}
