using System.Numerics;
using Scene;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;

namespace Tests.Client.Screens;

/// <summary>Looks at the screen as players do: can each text be read, and each control be pressed?</summary>
internal sealed class ScreenReview
{
    // What is fainter is decoration.
    private const float Readable = 0.5f;

    // In pixels: edges fall between two, and letters may touch.
    private const float Tolerance = 2f;

    // In units. Small controls have 44 each, of which close neighbours take a little from each other.
    private const float SmallestTarget = 40f;

    // In units, between the ink of a text and the border of what it stands in.
    private const float Air = 2f;

    private const int PointsAcross = 5;

    private readonly World _world;
    private readonly Rect _window;
    private readonly DrawItem[] _front;
    private readonly List<string> _faults = [];

    private ScreenReview(World world)
    {
        _world = world;
        _window = new Rect(0f, 0f, world.Screen.Size.X, world.Screen.Size.Y);

        // What lies behind a curtain is not to be read or pressed now.
        var items = world.Screen.Items;
        var curtain = items.Count - 1;
        while (curtain > 0 && !IsCurtain(items[curtain]))
        {
            curtain--;
        }

        _front = [.. items.Skip(curtain)];
    }

    public static IReadOnlyList<string> FindFaults(World world)
    {
        var review = new ScreenReview(world);
        review.ReadTexts();
        review.TryControls();
        review.FollowFocus();
        return review._faults;
    }

    private static string Say(Label label) => $"'{label.Text.ReplaceLineEndings(" ")}' ({Name(label)})";

    private static string Name(Component part) => part.SceneObject.Parent is { } parent ? $"{parent.Name}/{part.Name}" : part.Name;

    private static Rect AreaOf(in DrawItem item) =>
        new(item.Center.X - (item.PixelSize.X / 2f), item.Center.Y - (item.PixelSize.Y / 2f), item.PixelSize.X, item.PixelSize.Y);

    /// <summary>Where the letters have their ink, between the baseline and the tops of capitals.</summary>
    private static Rect InkOf(in DrawItem item)
    {
        var label = (Label)item.Graphic;
        var letters = label.Layout.Letters;
        var top = letters.Min(letter => letter.Origin.Y - (label.Typeface.Face.CapHeight * letter.Size));
        var left = letters.Min(letter => letter.Origin.X);
        var right = letters.Max(letter => letter.Origin.X + (label.Typeface.Face.Advance(letter.Codepoint) * letter.Size));
        var corner = item.Center - (item.PixelSize / 2f) + (label.LayoutCorner * item.Scale);
        var size = new Vector2(right - left, letters.Max(letter => letter.Origin.Y) - top) * item.Scale;
        return new Rect(corner.X + (left * item.Scale.X), corner.Y + (top * item.Scale.Y), size.X, size.Y);
    }

    /// <summary>How much of the paint is left between a text and the nearer side of its frame, in units.</summary>
    private static float AirBeside(in DrawItem text, Rect ink, in DrawItem frame)
    {
        var shape = (Shape)frame.Graphic;
        var outline = ((Label)text.Graphic) is { Outline: not null } label ? label.OutlineWidth * text.Scale.X : 0f;
        var lean = shape.Slant * (frame.Center.Y - ink.Center.Y);
        var half = (frame.PixelSize.X / 2f) - (shape.Border * frame.Scale.X);
        return (half - Math.Abs(ink.Center.X - frame.Center.X - lean) - (ink.Width / 2f) - outline) / text.Scale.X;
    }

    private static bool Meet(Rect a, Rect b) => a.Intersect(b) is { Width: > Tolerance, Height: > Tolerance };

    private static bool Holds(Rect outer, Rect inner) =>
        inner.X >= outer.X - Tolerance && inner.Y >= outer.Y - Tolerance
        && inner.Right <= outer.Right + Tolerance && inner.Top <= outer.Top + Tolerance;

    private bool IsCurtain(in DrawItem item) =>
        item.Graphic is { CatchesTouches: true } and not TouchArea && item.Alpha * item.Graphic.Color.A > 0f
        && Holds(AreaOf(item), _window);

    private void ReadTexts()
    {
        var labels = _front.Where(item => item.Graphic is Label && item.Alpha * item.Graphic.Color.A >= Readable).ToArray();
        foreach (var item in labels.Where(item => ((Label)item.Graphic).IsSample))
        {
            _faults.Add($"nobody has filled in {Name(item.Graphic)}");
        }

        // In a list, what is cut off can be scrolled to.
        var texts = labels.Where(item => !string.IsNullOrWhiteSpace(((Label)item.Graphic).Text))
            .Select(item => (Label: (Label)item.Graphic, Item: item, Ink: InkOf(item)))
            .Where(text => (text.Item.Clip is not { } clip || Holds(clip, text.Ink)) && !IsPaintedOver(text.Item, text.Ink)).ToArray();
        for (var i = 0; i < texts.Length; i++)
        {
            var (label, item, ink) = texts[i];
            if (label.Layout.IsCut)
            {
                _faults.Add($"{Say(label)} is cut");
            }

            if (label.Overflow != Overflow.Run && ink.Height > item.PixelSize.Y + Tolerance)
            {
                _faults.Add($"{Say(label)} is higher than its place");
            }

            if (!Holds(_window, ink))
            {
                _faults.Add($"{Say(label)} leaves the screen");
            }

            if (FrameOf(item, ink) is { } frame && AirBeside(item, ink, frame) < Air)
            {
                _faults.Add($"{Say(label)} touches the frame of {Name(frame.Graphic)}");
            }

            foreach (var other in texts.Skip(i + 1).Where(other => Meet(ink, other.Ink)))
            {
                _faults.Add($"{Say(label)} and {Say(other.Label)} are in the same place");
            }
        }
    }

    /// <summary>The painted shape around a text, if the text is meant to stand in it and not across its edge.</summary>
    private DrawItem? FrameOf(DrawItem text, Rect ink)
    {
        for (var part = text.Graphic.SceneObject; part is not null; part = part.Parent)
        {
            var frame = Array.Find(_front, item => item.Graphic is Shape { Border: > 0f } && item.Graphic.SceneObject == part);
            if (frame.Graphic is not null)
            {
                var area = AreaOf(frame);
                return frame.Angle == 0f && ink.Y >= area.Y && ink.Top <= area.Top && area.Contains(ink.Center) ? frame : null;
            }
        }

        return null;
    }

    /// <summary>Whether something else has taken its place for the moment, such as a banner.</summary>
    private bool IsPaintedOver(DrawItem text, Rect ink) => _front.SkipWhile(item => item.Graphic != text.Graphic).Any(item =>
        item.Graphic is Shape shape && item.Alpha * shape.Color.A * Math.Min(shape.Fill.Top.A, shape.Fill.Bottom.A) > 0.9f
            && AreaOf(item).Contains(ink.Center));

    private void TryControls()
    {
        foreach (var control in _world.All<Selectable>().Where(control => control.IsUsable))
        {
            var touched = _front.Where(item => item.Graphic.CatchesTouches && OwnerOf(item.Graphic) == control.SceneObject).ToArray();
            if (touched.Length == 0)
            {
                continue;
            }

            // Whoever presses beside a popup wants it gone: such a button is as large as the screen, and most of it covered.
            var target = touched.MaxBy(item => item.Size.X * item.Size.Y);
            var area = AreaOf(target);
            if (Holds(area, _window) || (target.Clip is { } clip && !Holds(clip, area)))
            {
                continue;
            }

            var others = PointsIn(area).Select(HitAt).Where(hit => hit?.SceneObject.IsInside(control.SceneObject) != true).ToArray();
            if (others.Length == PointsAcross * PointsAcross)
            {
                continue;
            }

            if (others.Length > PointsAcross * PointsAcross / 4)
            {
                var names = others.Select(hit => hit is null ? "the edge of the screen" : Name(hit)).Distinct();
                _faults.Add($"{Name(control)} is hidden in part by {string.Join(", ", names)}");
            }
            else if (Reach(control, area.Center, Vector2.UnitX) is var width && Reach(control, area.Center, Vector2.UnitY) is var height
                && Math.Min(width, height) < SmallestTarget)
            {
                _faults.Add($"{Name(control)} can only be pressed on {width:0}x{height:0} units");
            }
        }
    }

    /// <summary>How far a press may miss the middle to both sides, in units. More than enough is not measured.</summary>
    private float Reach(Selectable control, Vector2 center, Vector2 way)
    {
        var unit = PowerfulCanvasScaler.Fit(_world.Screen.Size);
        return OneSide(way) + OneSide(-way);

        float OneSide(Vector2 side)
        {
            var reach = 0f;
            while (reach < SmallestTarget && HitAt(center + (side * reach * unit))?.SceneObject.IsInside(control.SceneObject) == true)
            {
                reach++;
            }

            return reach;
        }
    }

    private Graphic? HitAt(Vector2 point) =>
        _window.Contains(point) ? _world.Screen.Hit(point with { Y = _window.Height - point.Y }) : null;

    private static IEnumerable<Vector2> PointsIn(Rect area)
    {
        for (var i = 0; i < PointsAcross * PointsAcross; i++)
        {
            var place = new Vector2(i % PointsAcross, i / PointsAcross) + new Vector2(0.5f);
            yield return area.Min + (area.Size * place / PointsAcross);
        }
    }

    private void FollowFocus()
    {
        var focused = _world.All<Selectable>().Where(control => control.HasFocus).ToArray();
        if (focused.Length > 1)
        {
            _faults.Add($"{string.Join(", ", focused.Select(Name))} have the focus all at once");
        }

        var wanting = _world.All<Selectable>()
            .Where(control => control.CanFocus && control.FocusRule != FocusRule.Aside
                && _world.Screen.Touches(control.SceneObject, CenterOf(control)));
        if (focused.Length == 0 && wanting.FirstOrDefault() is { } forgotten)
        {
            _faults.Add($"nothing has the focus, not even {Name(forgotten)}");
        }
    }

    private static Vector2 CenterOf(Selectable control)
    {
        var rect = control.SceneObject.GetComponent<RectTransform>()!;
        return rect.LocalToScreen(rect.Rect.Center);
    }

    private static SceneObject? OwnerOf(Graphic graphic) =>
        (graphic.SceneObject.GetComponentInParent<IPointerTarget>() as Component)?.SceneObject;
}
