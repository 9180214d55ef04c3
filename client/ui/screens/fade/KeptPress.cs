using Scene.Input;
using Scene.Objects;

namespace Client.Ui.Screens.Fade;

/// <summary>
/// A key that is pressed while the next screen is still on its way means that screen. The press is kept until the screen is there, unless
/// it repeats the one before: whoever does that is only impatient, and must not buy what happens to lie there.
/// </summary>
public sealed class KeptPress : Component
{
    // In steps. A new screen finds its focus after a few.
    private const int Patience = 15;

    // In seconds. Later there is a loading screen, and whoever presses a key wants it to go.
    private const double LongestWish = 0.5;

    private static readonly string[] Actions = [Bindings.Submit, "back"];

    private string? _last;
    private string? _kept;

    /// <summary>The screen has come.</summary>
    public void Replay()
    {
        if (IsActiveAndEnabled)
        {
            StartRoutine(Press());
        }
    }

    protected override void Awake() => World.Input.Unhandled += Keep;

    protected override void OnDestroy() => World.Input.Unhandled -= Keep;

    protected override void Update() => _last = Array.Find(Actions, World.Input.WasPressed) ?? _last;

    private void Keep(string action)
    {
        if (Actions.Contains(action) && action != _last
            && World.All<OldPicture>().Any(picture => picture.IsCovering && picture.Seconds < LongestWish))
        {
            _kept = action;
        }
    }

    private IEnumerator<Wait> Press()
    {
        var kept = _kept;
        _kept = null;
        for (var left = kept is null ? 0 : Patience; left > 0; left--)
        {
            // Whatever has brought the screen has to end first.
            yield return Wait.NextStep;
            if (World.Input.TryPress(kept!))
            {
                yield break;
            }
        }
    }
}
