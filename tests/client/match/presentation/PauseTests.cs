using Scene.Widgets;

namespace Tests.Client.Match.Presentation;

public sealed class PauseTests
{
    /// <summary>Nothing steps meanwhile, so the words have to be there without.</summary>
    [Fact]
    public void A_match_that_waits_for_its_player_says_so_and_warns_before_it_goes_on()
    {
        using var match = new PlayedMatch();
        Assert.Equal((false, false), Read());

        match.Game.Do(() => match.Game.Host.SignalFocus(false));
        match.Game.Do(() => match.Game.Host.SignalPause(true));
        Assert.Equal((true, false), Read());

        match.Game.Do(() => match.Game.Host.SignalFocus(true));
        Assert.Equal((false, true), Read());

        match.Game.Do(() => match.Game.Host.SignalPause(false));
        Assert.Equal((false, false), Read());

        (bool Waits, bool Warns) Read()
        {
            match.Game.World.Rest();
            var words = match.Game.World.Screen.Items.Select(item => (item.Graphic as Label)?.Text).ToList();
            return (words.Contains("Paused until you are back"), words.Contains("Get ready"));
        }
    }
}
