using Client.Ui.Sound;
using Scene;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Shows a new athlete as an outline first, while the crowd wonders. Then the light goes on.</summary>
public sealed class Unveiling : Component
{
    private const float SecondsInTheDark = 0.9f;
    private const float FlashSeconds = 0.4f;

    [ViewPart] private readonly FigureView _figure = null!;
    [ViewPart] private readonly CanvasGroup _flash = null!;
    [ViewPart] private readonly SceneObject _joy = null!;

    /// <summary>Ends when the player sees who it is.</summary>
    public IEnumerator<Wait> Play()
    {
        (_figure.IsSilhouette, _figure.Color) = (true, Theme.Shared.Color("ink"));
        _joy.SetActive(false);
        InterfaceSound.Play("ooh");
        yield return Wait.RealSeconds(SecondsInTheDark);
        (_figure.IsSilhouette, _figure.Color) = (false, Color.White);
        _joy.SetActive(true);
        World.Tweens.Value(1f, 0f, FlashSeconds, alpha => _flash.Alpha = alpha).InRealTime().For(_flash);
    }
}
