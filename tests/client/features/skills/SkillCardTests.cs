using Client.Features.Skills;
using Client.Match;
using Client.Match.Actors.Parameters;
using Newtonsoft.Json.Linq;
using Scene;
using Scene.Assets;
using Scene.Views;
using Scene.Widgets;

namespace Tests.Client.Features.Skills;

public sealed class SkillCardTests
{
    [Fact]
    public void Every_skill_has_a_card_that_says_what_it_does()
    {
        using var game = new TestClient().UntilStarted();
        var (skills, cards) = (game.Module<ISkillsDataProvider>(), game.Module<IActionCardsModule>());

        Assert.NotEmpty(skills.GetAllSkillData());
        Assert.All(skills.GetAllSkillData(), skill => Assert.NotEmpty(cards.GetCardDataBySkillId(skill.Id)!.Description));
        Assert.Null(cards.GetCardDataBySkillId("skill:unheard-of"));

        var card = game.Complete(() => cards.GetPreviewCard("skill:comet", parent: null))!;
        Assert.Equal((SkillRarity.Epic, "Comet"), (card.Rarity, card.SceneObject.Find("displayName")!.GetComponent<Label>()!.Text));
        Assert.Null(game.Complete(() => cards.GetPreviewCard("unheard-of", parent: null)));
    }

    [Fact]
    public void Every_skill_with_a_button_has_a_look_and_an_icon_of_its_own()
    {
        using var game = new TestClient().UntilStarted();
        var looks = game.Module<IStateParametersProvider>();
        var icons = (JObject)JObject.Parse(File.ReadAllText(Path.Combine(AssetStore.Shared.Root, "icons", "icons.json")))["icons"]!;

        Assert.All(game.Module<ISkillsDataProvider>().GetAllSkillData().Where(skill => !skill.IsPassive), skill =>
            Assert.True(icons.ContainsKey(looks.GetParametersFor(skill.Id)?.SkillIcon ?? string.Empty), skill.Id));
    }

    [Fact]
    public void A_card_can_change_its_rarity_again_and_again()
    {
        var world = new World();
        var card = world.Views.Create("baller_owned");
        var paint = card.AddComponent<RarityPaint>();

        var looks = new[] { (SkillRarity.Mythic, "mythic", 5), (SkillRarity.Super, "super", 2), (SkillRarity.Rare, "rare", 1) };
        foreach (var (rarity, name, marks) in looks)
        {
            paint.Show(rarity);
            var theme = Theme.Shared;
            Assert.Equal(new Paint(theme.Color($"{name}-light"), theme.Color(name)), card.GetComponentInChildren<ButtonFace>()!.Look.Face);
            var filled = card.Descend(includeInactive: false)
                .Where(part => part.Name == "mark" && part.GetComponent<Shape>()!.Fill.Top == theme.Color("cream"));
            Assert.Equal(marks, filled.Count());
        }
    }

    [Fact]
    public void Every_action_belongs_to_a_button()
    {
        using var game = new TestClient().UntilStarted();
        var actions = game.Module<IActionConverter>();

        Assert.Equal(InputButtonType.SkillButtonOffensive, actions.ToButtonType("skill:comet"));
        Assert.Equal(InputButtonType.SkillButtonDefensive, actions.ToButtonType("skill:clean-steal"));
        Assert.Equal(InputButtonType.Move, actions.ToButtonType("skill:iron-wall")); // works by itself
        Assert.Equal(InputButtonType.Pass, actions.ToButtonType("core:pass-grounded"));
        Assert.Equal(InputButtonType.Kick, actions.ToButtonType("core:shot-lofted"));
        Assert.Equal(InputButtonType.Tackle, actions.ToButtonType("core:slide-tackle"));
    }
}
