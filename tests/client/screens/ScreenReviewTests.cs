using Scene;
using Tests.Scene.Views;

namespace Tests.Client.Screens;

public sealed class ScreenReviewTests
{
    [Theory]
    [InlineData("<label name='points' sample='40'/>", "nobody has filled in test/points")]
    [InlineData("<label text='Far too long for such a small place' width='60' height='20'/>", "is cut")]
    [InlineData("<label name='a' text='Score'/><label name='b' text='Goals'/>", "(test/a) and 'Goals' (test/b) are in the same place")]
    [InlineData("<label text='Score' anchor='left' x='-20'/>", "leaves the screen")]
    [InlineData(
        "<button name='a' width='200' height='60'/><button name='b' x='80' width='200' height='60'/>",
        "test/a is hidden in part by test/b")]
    [InlineData(
        "<button name='a' width='30' height='30'/><button x='32' width='30' height='30'/><button x='-32' width='30' height='30'/>",
        "test/a can only be pressed on")]
    public void Each_fault_is_found(string view, string fault) =>
        Assert.Contains(Review(view), found => found.Contains(fault, StringComparison.Ordinal));

    [Theory]
    [InlineData("<button text='Play'/><panel style='curtain'><label text='Sure?'/></panel>")] // Behind a popup.
    [InlineData("<label text='Score'/><panel fill='gold' width='400' height='90'><label text='Goal!'/></panel>")] // A banner for a moment.
    [InlineData("<button name='plus' width='32' height='32'/>")] // Small, and with room around it.
    [InlineData("<button anchor='wide tall'/><button text='Buy' width='300' height='60'/>")] // A press beside the popup closes it.
    [InlineData("<scroll width='300' height='90'><button text='One' width='200'/><button text='Other' width='200'/></scroll>")]
    [InlineData("<panel alpha='0.2'><label text='Huge' anchor='left' x='-20'/></panel>")] // Decoration.
    public void What_is_right_is_left_alone(string view) => Assert.Empty(Review(view));

    private static IReadOnlyList<string> Review(string view)
    {
        var world = new World();
        ViewSource.Make(world, view);
        world.Step(20);

        return ScreenReview.FindFaults(world);
    }
}
