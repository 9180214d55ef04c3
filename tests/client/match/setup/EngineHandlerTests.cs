using Client.Match.Setup;
using Engine.Board.Tutorial;
using Newtonsoft.Json;
using Sixaside.Samples;

namespace Tests.Client.Match.Setup;

public sealed class EngineHandlerTests
{
    [Fact]
    public void A_lesson_begins_with_its_first_chapter_and_a_match_has_none()
    {
        using var game = new TestClient().UntilStarted();
        var engine = game.Module<IEngineHandler>();
        var file = Path.Combine(ShippedMatches.ContentFolder, "match", "TutorialMocks", "mock-default-tutorial.json");
        var lesson = JsonConvert.DeserializeObject<TutorialData>(File.ReadAllText(file))!;
        game.Complete(() => engine.InitAsTutorial(lesson));
        Assert.NotNull(engine.GetFirstTutorialChapter());

        game.StartMatch(playsItself: true);
        Assert.Null(engine.GetFirstTutorialChapter());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Rules_that_got_lost_at_the_start_or_came_incomplete_are_asked_for_again(bool haveCome)
    {
        const string Method = "getGpeSettings";
        using var game = new TestClient();
        game.Way.Delay = method => method != Method || haveCome ? 0f : null;
        game.Way.Spoil = (method, answer) =>
            method == Method ? answer.Replace("\"tackle-mid\"", "\"tackle-mud\"", StringComparison.Ordinal) : answer;
        game.UntilStarted();
        if (haveCome)
        {
            game.Expect(failure => failure.Exception.Message.Contains("tackle-mud", StringComparison.Ordinal));
        }

        game.Way.Delay = _ => 0f;
        game.Way.Spoil = (_, answer) => answer;
        game.StartMatch(playsItself: true);
    }
}
