using Scene.Layout;

namespace Client.Ui.Toolkit;

/// <summary>Fits a screen's width where the window is narrower than the screen was made for, and its height where it is wider.</summary>
public sealed class PowerfulCanvasScaler : CanvasScaler
{
    protected override void BeforeScaling()
    {
        if (ScreenMatchMode == ScreenMatch.WidthOrHeight)
        {
            var window = World.Screen.Size;
            Match = window.X / window.Y < ReferenceResolution.X / ReferenceResolution.Y ? 0f : 1f;
        }
    }
}
