using Scene;
using Scene.Input;
using Scene.Layout;
using Scene.Widgets;
using Tests.Scene.Input;
using Tests.Scene.Views;

namespace Tests.Scene.Widgets;

public sealed class ControlsTests
{
    private readonly World _world = new();

    [Fact]
    public void A_button_that_is_off_says_why_when_the_pointer_rests_on_it()
    {
        var view = ViewSource.Make(_world, "<button name='cup' text='Cup' off='true' tooltip='Opens at rank 5' anchor='center'/>");
        var player = new Player(_world);
        player.MoveTo(view.Part<Button>("cup"));
        _world.Step(20);
        Assert.Empty(_world.All<TooltipBubble>());
        _world.Step(10);
        Assert.Contains(_world.Screen.Items, item => item.Graphic is Label { Text: "Opens at rank 5" });

        player.MoveTo(System.Numerics.Vector2.Zero);
        _world.Step(2);
        Assert.Empty(_world.All<TooltipBubble>());
    }

    [Fact]
    public void A_tap_shows_the_whole_way_down_and_back()
    {
        var view = ViewSource.Make(_world, "<button name='play' text='Play' anchor='center'/>");
        var shape = view.Part<Button>("play").SceneObject.GetComponentInChildren<Shape>()!;
        var player = new Player(_world);
        _world.Step(30);
        player.Tap(Key.Enter);

        var deepest = 0f;
        for (var i = 0; i < 20; i++)
        {
            deepest = Math.Min(deepest, shape.Rect.AnchoredPosition.Y);
            _world.Step();
        }

        Assert.Equal((-5f, 0f, 7f), (deepest, shape.Rect.AnchoredPosition.Y, shape.Lip));
    }

    [Fact]
    public void One_of_several_tabs_is_chosen()
    {
        var view = ViewSource.Make(_world, """
            <row name='tabs' choice='true' anchor='top'><toggle name='a' text='A' on='true'/><toggle name='b' text='B'/></row>
            """);
        new Player(_world).Click(view.Part<Toggle>("b"));

        Assert.Equal((false, true), (view.Part<Toggle>("a").IsOn, view.Part<Toggle>("b").IsOn));
        new Player(_world).Click(view.Part<Toggle>("b"));
        Assert.True(view.Part<Toggle>("b").IsOn);
    }

    [Fact]
    public void Numbers_roll()
    {
        var view = ViewSource.Make(_world, "<label name='stars' text='0'><RollingNumber/></label>");
        var stars = view.Part<RollingNumber>("stars");
        stars.Value = 1000;
        stars.Value = 3475;
        _world.Step(10);
        var label = view.Part<Label>("stars");
        Assert.NotEqual("1,000", label.Text);
        Assert.NotEqual("3,475", label.Text);
        _world.Step(30);
        Assert.Equal("3,475", label.Text);
    }

    [Fact]
    public void A_heap_that_is_filled_while_it_is_hidden_shows_what_it_holds()
    {
        var view = ViewSource.Make(_world, "<panel name='card'><panel name='prize'><Pile sprite='star' size='S'/></panel></panel>");
        var (card, prize) = (view.Find("card")!, view.Part<Pile>("prize"));
        card.SetActive(false);
        (prize.Sprite, prize.Size) = ("gem", PileSize.Xs);
        _world.Step();
        card.SetActive(true);

        Assert.Equal(["gem"], prize.SceneObject.Children.Select(icon => icon.Name));
    }

    [Fact]
    public void A_part_rides_on_the_end_of_a_bar()
    {
        var view = ViewSource.Make(
            _world, "<bar name='way' rider='sign' anchor='center' width='200'><panel name='sign' width='10' height='10'/></bar>");
        view.Part<Slider>("way").Value = 0.25f;
        Assert.Equal(-50f, view.Part<RectTransform>("sign").LocalPosition.X, 3);
    }

    [Fact]
    public void A_list_fades_only_where_more_follows()
    {
        var items = string.Concat(Enumerable.Repeat("<panel fill='ink' width='100'/>", 10));
        var view = ViewSource.Make(_world, $"<scroll name='list' anchor='center' width='350' height='60' overhang='0'>{items}</scroll>");
        (float Left, float Right) Faded()
        {
            _world.Step(2);
            var fade = _world.Screen.Items.First(item => item.Graphic is Shape).Fade!.Value;
            return (fade.X, fade.Right);
        }

        // The list stands from 465 to 815. Where nothing follows, the fade of 90 would begin outside.
        Assert.Equal((375f, 815f), Faded());
        view.Part<ScrollView>("list").HorizontalPosition = 0.5f;
        Assert.Equal((465f, 815f), Faded());
        view.Part<ScrollView>("list").HorizontalPosition = 1f;
        Assert.Equal((465f, 905f), Faded());
    }
}
