using Client.Features.Lobby;
using Client.Features.Summary;
using Client.Match.Presentation.Menu;
using Client.Ui.Widgets.Components;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tests.Client.Ui.Widgets.Components;

public sealed class ComponentTests
{
    [Theory]
    [InlineData("""{"components": {"returnButton": {"type": "returnButton", "isVisible": true}}}""", "returnButton", true)]
    [InlineData("""{"components": {"returnButton": {"type": "returnButton"}}}""", "returnButton", false)]
    [InlineData("""{"components": {"returnButton": {"type": "other", "isVisible": true}}}""", "other", null)]
    [InlineData("""{"components": {"returnButton": "gone"}}""", "", null)]
    [InlineData("""{"components": {}}""", "", null)]
    [InlineData("{}", "", null)]
    public void The_server_decides_whether_a_summary_offers_the_way_back(string summary, string available, bool? isVisible)
    {
        using var game = new TestClient().UntilStarted();
        game.Do(() => game.Root.Services.Get<IComponentService>()
            .PopulateComponent<MatchSummaryComponentsData>(MatchReturnButtonComponentData.JsonName, JObject.Parse(summary)));

        var components = game.Root.GetRecord<MatchSummaryComponentsData>();
        Assert.Equal(available, string.Join(' ', components.AvailableComponents));
        Assert.Equal(isVisible, components.GetComponentData<MatchReturnButtonComponentData>()?.IsVisible);
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("""{"components": {"topBar": {}, "prompts": []}}""")]
    [InlineData("""{"components": {"topBar": {}, "sideBar": {}, "prompts": {}}}""")]
    [InlineData("""{"components": {"topBar": {}, "sideBar": {"teamIcon": {}}, "prompts": []}}""")]
    public void The_lobby_keeps_what_it_has_when_an_answer_makes_no_sense(string lobby)
    {
        using var game = new TestClient().UntilStarted();
        var record = game.Root.GetRecord<LobbyComponentData>();
        var before = record.Components;

        game.Do(() => Assert.ThrowsAny<JsonException>(() => game.Root.Services.Get<IComponentService>()
            .PopulateComponent<LobbyComponentData>(LobbyData.JsonName, JObject.Parse(lobby))));

        Assert.NotEmpty(before);
        Assert.Same(before, record.Components);
    }
}
