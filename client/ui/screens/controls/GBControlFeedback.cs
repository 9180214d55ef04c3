using Client.Core;
using Client.Ui.Sound;
using Client.Ui.Toolkit;
using Scene.Widgets;

namespace Client.Ui.Screens.Controls;

/// <summary>Lets every control be heard and counted, on whichever screen it stands. One that cannot be used now shakes its head.</summary>
public sealed class GBControlFeedback : BaseSceneBehaviour<IGenericUIModuleInternal>
{
    // 8 dB below a press, and higher.
    private static readonly SoundDesign FocusMove = new() { Clip = "click", Volume = 0.4f, PitchRange = (1.3f, 1.3f) };

    protected override void ManagedAwake()
    {
        World.Input.Pressed += PlayPress;
        World.Input.Focus.Moved += PlayMove;
    }

    protected override void ManagedCleanup()
    {
        World.Input.Pressed -= PlayPress;
        World.Input.Focus.Moved -= PlayMove;
    }

    private void PlayMove() => _module.SoundPlayer.Play(FocusMove);

    private void PlayPress(Selectable control)
    {
        if (control.Sound.Length == 0)
        {
            return;
        }

        if (!control.IsUsable)
        {
            InterfaceSound.Refuse();
            control.SceneObject.GetComponent<ButtonFace>()?.Refuse();
            return;
        }

        foreach (var clip in control.Sound.Split(' '))
        {
            _module.SoundPlayer.Play(new SimpleEffectDesign { Clip = clip });
        }

        // These tell of their clicks themselves.
        if (control is not (KORVUButton { AnalyticalContext.Length: > 0 } or DoubleActionButton))
        {
            _module.ReportUIButtonAnalyticEvent(control.Name);
        }
    }
}
