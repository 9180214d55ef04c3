using System.Numerics;
using Scene;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;

namespace Tests.Scene.Input;

/// <summary>Plays the person at the machine: everything goes through the input that the window would report.</summary>
internal sealed class Player(World world)
{
    private Vector2 _mouse;

    public void Click(Component on)
    {
        MoveTo(on);
        Press();
        Release();
    }

    /// <summary>So fast that both clicks fall into one step.</summary>
    public void DoubleClick(Component on)
    {
        MoveTo(on);
        foreach (var isDown in (ReadOnlySpan<bool>)[true, false, true, false])
        {
            world.Input.State.FeedPointer(0, _mouse, isDown);
        }

        world.Step();
    }

    /// <summary>Nothing lies over it.</summary>
    public bool CanTouch(Component on) => world.Screen.Touches(on.SceneObject, PlaceOf(on));

    public void MoveTo(Component on) => MoveTo(PlaceOf(on));

    public void MoveTo(Vector2 point, bool isDown = false)
    {
        _mouse = point;
        world.Input.State.FeedPointer(0, point, isDown);
        world.Step();
    }

    /// <summary>A little further, most often on the same control. No hand that only presses strays as far.</summary>
    public void Nudge() => MoveTo(_mouse + new Vector2(9f, 0f));

    public void Press() => MoveTo(_mouse, isDown: true);

    public void DragBy(float x, float y) => MoveTo(_mouse + new Vector2(x, y), isDown: true);

    public void Release() => MoveTo(_mouse);

    /// <summary>A finger beside the mouse.</summary>
    public void Touch(int finger, Component on, bool isDown)
    {
        world.Input.State.FeedPointer(finger, PlaceOf(on), isDown);
        world.Step();
    }

    /// <summary>A finger on each, lifted in this order within one step.</summary>
    public void ClickTogether(params Component[] all)
    {
        var places = Array.ConvertAll(all, PlaceOf);
        foreach (var isDown in (ReadOnlySpan<bool>)[true, false])
        {
            for (var finger = 0; finger < places.Length; finger++)
            {
                world.Input.State.FeedPointer(finger, places[finger], isDown);
            }

            world.Step();
        }
    }

    public void Tap(params Key[] keys)
    {
        foreach (var key in keys)
        {
            Hold(key);
            Let(key);
        }
    }

    public void Hold(Key key)
    {
        world.Input.State.FeedKey(key, isDown: true);
        world.Step();
    }

    public void Let(Key key)
    {
        world.Input.State.FeedKey(key, isDown: false);
        world.Step();
    }

    public void Tap(PadButton button)
    {
        foreach (var isDown in (ReadOnlySpan<bool>)[true, false])
        {
            world.Input.State.FeedPad(button, isDown);
            world.Step();
        }
    }

    public void Type(string text)
    {
        world.Input.State.FeedText(text);
        world.Step();
    }

    private static Vector2 PlaceOf(Component on)
    {
        var rect = on.SceneObject.GetComponent<RectTransform>()!;
        return rect.LocalToScreen(rect.Rect.Center);
    }
}
