using System.Numerics;
using Sixaside.Window;

namespace Tests.Desktop;

public sealed class StageTests
{
    [Theory]
    [InlineData(1280, 720, 0, 0, 1280, 720)]
    [InlineData(1024, 768, 0, 0, 1024, 768)]
    [InlineData(2560, 1080, 0, 0, 2560, 1080)]
    [InlineData(3840, 1080, 640, 0, 2560, 1080)]
    [InlineData(800, 900, 0, 150, 800, 600)]
    public void The_game_fills_the_window_from_four_to_three_up_to_the_widest_displays(
        int width, int height, int x, int y, int innerWidth, int innerHeight)
    {
        var stage = Stage.Fit(new Vector2(width, height));

        Assert.Equal((new Vector2(x, y), new Vector2(innerWidth, innerHeight)), (stage.Corner, stage.Size));
    }
}
