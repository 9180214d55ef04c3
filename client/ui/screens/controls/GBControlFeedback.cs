using Client.Core;
using Client.Ui.Sound;
using Scene.Widgets;

namespace Client.Ui.Screens.Controls;

/// <summary>Lets every button be heard when it is clicked, and the focus when it moves.</summary>
public sealed class GBControlFeedback : BaseSceneBehaviour<IGenericUIModuleInternal>
{
    // 8 dB below a press, and higher.
    private static readonly SoundDesign FocusMove = new() { Clip = "click", Volume = 0.4f, PitchRange = (1.3f, 1.3f) };

    protected override void ManagedAwake()
    {
        World.Input.Clicked += PlayClick;
        World.Input.Focus.Moved += PlayMove;
    }

    protected override void ManagedCleanup()
    {
        World.Input.Clicked -= PlayClick;
        World.Input.Focus.Moved -= PlayMove;
    }

    private void PlayMove() => _module.SoundPlayer.Play(FocusMove);

    private void PlayClick(Button button)
    {
        foreach (var clip in button.Sound.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            _module.SoundPlayer.Play(new SimpleEffectDesign { Clip = clip });
        }
    }
}
