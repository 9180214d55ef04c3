using Client.Features.Summary;
using Client.Match.Presentation.Menu;
using Client.Ui.Components;
using Newtonsoft.Json.Linq;

namespace Tests.Client.Ui.Components;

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
}
