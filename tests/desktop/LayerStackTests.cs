using System.Numerics;
using Sixaside.Ui;

namespace Tests.Desktop;

public sealed class LayerStackTests
{
    /// <summary>Whatever is merged, a thing must still be drawn over everything that it covers and that came before it.</summary>
    [Fact]
    public void Later_things_lie_above_what_they_touch()
    {
        var random = new Random(7);
        var stack = new LayerStack();
        var places = Enumerable.Range(0, 400).Select(_ => new Vector2(random.Next(1280), random.Next(720))).ToArray();
        var isShape = places.Select(_ => random.Next(2) == 0).ToArray();
        for (var i = 0; i < places.Length; i++)
        {
            // Half a size of 30; the number travels along where nobody looks at it.
            var (area, pivot) = (new Vector4(-30f, -30f, 30f, 30f), new Vector4(places[i], 1f, 0f));
            if (isShape[i])
            {
                stack.Add(new ShapeInstance { Area = area, Pivot = pivot, Box = new Vector4(i) });
            }
            else
            {
                stack.Add([new SpriteInstance { Area = area, Pivot = pivot, Source = new Vector4(i) }], texture: 1);
            }
        }

        var order = new List<int>();
        foreach (var layer in stack.Layers)
        {
            order.AddRange(layer.Shapes.Select(shape => (int)shape.Box.X));
            order.AddRange(layer.Sprites.Select(sprite => (int)sprite.Source.X));
        }

        Assert.Equal(places.Length, order.Count);
        for (var first = 0; first < places.Length; first++)
        {
            for (var second = first + 1; second < places.Length; second++)
            {
                var away = Vector2.Abs(places[first] - places[second]);
                Assert.True(
                    away.X >= 60f || away.Y >= 60f || order.IndexOf(first) < order.IndexOf(second),
                    $"{second} covers {first}, but is drawn before it.");
            }
        }
    }

    [Fact]
    public void The_labels_of_many_buttons_become_one_layer()
    {
        var stack = new LayerStack();
        for (var i = 0; i < 20; i++)
        {
            var pivot = new Vector4(i * 60f, 30f, 1f, 0f);
            stack.Add(new ShapeInstance { Area = new(-25f, -20f, 25f, 20f), Pivot = pivot });
            stack.Add([new SpriteInstance { Area = new(-10f, -5f, 10f, 5f), Pivot = pivot }], texture: 1);
        }

        Assert.Equal(2, stack.Layers.Length);
    }
}
