using System.Numerics;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Sound.Effects;

/// <summary>An effect in the interface: inside the view that plays it, or in front of everything.</summary>
public sealed class GBUIVFXController : GBVFXController
{
    [ViewPart] private readonly Canvas _canvas = null!;
    [ViewPart] private readonly RectTransform _vfxRoot = null!;

    protected override void Settle(PlaySoundVFXAtEvent e)
    {
        _vfxRoot.AnchoredPosition = Vector2.Zero;
        if (!e.IsInUI)
        {
            base.Settle(e);
            return;
        }

        _module.AddVfxInUI(_canvas);
        _vfxRoot.Position = e.PositionOffset + (e.AtTransform is { IsDestroyed: false } target ? PlaceOf(target) : Find(e.AtPosition));
    }

    /// <summary>In the canvas, in units from its lower left corner. Things of the world lie where the player sees them.</summary>
    private Vector3 PlaceOf(SceneObject target) => target.GetComponent<RectTransform>() is { } rect
        ? ToCanvas(rect.LocalToScreen(rect.Rect.Center))
        : Find(target.Transform.Position);

    private Vector3 Find(Vector3 worldPlace)
    {
        var seen = _module.WorldCamera.WorldToScreen(worldPlace);
        return ToCanvas(new Vector2(seen.X, seen.Y));
    }

    private Vector3 ToCanvas(Vector2 screenPoint) => new(screenPoint / _canvas.Scale, 0f);
}
