using Client.Core.Flows;
using Client.Features.Athletes;
using Client.Features.Collection;
using Client.Features.LineUp;
using Client.Features.Lobby;
using Client.Features.Rewards;
using Client.Match.Actors;
using Client.Match.Setup;
using Client.Server;
using Client.Ui.Errors;
using Scene.Objects;
using Scene.Rendering;
using Scene.Widgets;
using Sixaside.Samples;
using Tests.Scene.Input;

namespace Tests.Client.Features;

public sealed class CollectionTests
{
    [Fact]
    public void Who_is_bought_made_better_dressed_and_put_into_the_team_plays_the_next_match_after_a_restart_too()
    {
        // For sale at mid-season, with enough cards for both skills, and clothes that the rest of the gems pays for.
        const string Newcomer = "baller:walt";
        const string Pyjamas = "baller:walt:pyjamas";
        using var game = Visit(Newcomer, SamplePlayer.MidSeason, out _);
        var gems = Gems(game);

        Click<GBBallerScreen>(game, "gemPurchaseButton");
        Click<GBConfirmGemPurchasePopup>(game, "confirmButton");
        Click<GBBallerUnlockClaim>(game, "closeButton");
        Assert.Equal(gems - 340, Gems(game));

        var level = Find(game, Newcomer).Level;
        Click<GBBallerScreen>(game, "upgradeBallerButton");
        Click<GBBallerScreen>(game, "assignToLineupButton");
        Click<GBReplaceAthletesPopUp>(game, "confirmButton");
        Assert.Contains(game.Reports, report =>
            report.Contains("lineup_assign_confirm {assigned_baller_name: Walt Hemmer", StringComparison.Ordinal));
        Click<GBBallerScreen>(game, "upgradeButton");
        Click<GBSkillUpgradePopup>(game, "confirmButton");
        Click<GBBallerScreen>(game, "equipButton");
        Click<GBSkillUpgradePopup>(game, "confirmButton");
        Click<GBBallerScreen>(game, "showSkinsButton");
        new Player(game.World).Click(Slot(game, "purchasable").SceneObject.GetComponentInChildren<Button>()!);
        Click<GBSkinOfferPopup>(game, "purchaseButton");
        Click<GBSkinOfferPopup>(game, "confirmButton");
        Click<GBSkinClaim>(game, "equipButton");
        Assert.Equal(gems - 340 - 250, Gems(game));
        var values = Find(game, Newcomer).Trainables;
        game.Kill();

        using var next = new TestClient(game.DataFolder).UntilStarted();
        next.StartMatch(playsItself: true);
        var player = next.Module<IBoardProvider>().Board!.Athletes.Values.Single(athlete => athlete.TemplateId == Newcomer);
        Assert.Equal(level + 1, player.Level);
        Assert.Equal([1, 2], player.Skills.Select(skill => skill.Level).Order());
        Assert.Equal(
            [values.Accuracy, values.Vision, values.Agility],
            new float[] { player.Trainables.Accuracy, player.Trainables.Vision, player.Trainables.Agility },
            (shown, played) => Math.Abs(shown - played) <= 0.5f);
        var figure = next.World.All<GBMatchAthleteActor>().Single(actor => actor.ID == player.Id).SceneObject.GetComponentInChildren<Figure>()!;
        Assert.Equal(next.Root.GetRecord<AthletesProviderData>().AthletesCatalog.GetPortrait(Pyjamas).GearColor, figure.Look.GearColor);
    }

    [Fact]
    public void A_skin_is_paid_for_once_when_the_answer_gets_lost_and_can_be_worn_at_once()
    {
        using var game = Visit("baller:juno", SamplePlayer.MidSeason, out var way);
        var gems = Gems(game);
        way.LosesAnswer = method => method == "makeInGamePurchase";

        Click<GBBallerScreen>(game, "showSkinsButton");
        new Player(game.World).Click(Slot(game, "purchasable").SceneObject.GetComponentInChildren<Button>()!);
        Click<GBSkinOfferPopup>(game, "purchaseButton");
        Click<GBSkinOfferPopup>(game, "confirmButton");
        Click<GBErrorUIModule>(game, "button");
        Click<GBSkinClaim>(game, "equipButton");

        Assert.Equal(gems - 450, Gems(game));
        Assert.NotEqual("equipped", game.World.All<GBSkinSlot>()[0].SceneObject.GetComponent<States>()!.Current);
        Slot(game, "equipped");
    }

    [Fact]
    public void Without_enough_gems_nothing_is_bought_and_the_player_reads_how_many_are_missing()
    {
        using var game = Visit("baller:pim", SamplePlayer.New, out _);

        Click<GBBallerScreen>(game, "gemPurchaseNotEnough");

        var popup = Assert.Single(game.World.All<GBNotEnoughGemsPopup>());
        Assert.Contains(popup.SceneObject.GetComponentsInChildren<Label>(), label => label.Text == "You need 170 more gems.");
        Click<GBNotEnoughGemsPopup>(game, "closeButton");
        Assert.Equal(150, Gems(game));
    }

    private static TestClient Visit(string templateId, SamplePlayer player, out TroubledWay way)
    {
        TroubledWay created = null!;
        var game = new TestClient(player: player, prepare: root => root.Services.Replace<IServerService>(created = new TroubledWay(root)))
            .UntilStarted();
        game.Complete(async () =>
        {
            var flows = game.Root.Factories.Get<IFlowFactory>();
            await flows.Create<OpenBallersCollectionFlow>().ExecuteAsync();
            await flows.Create<OpenBallerScreenFlow>(templateId).ExecuteAsync();
            return true;
        });
        game.Step(60);
        way = created;
        return game;
    }

    private static void Click<TView>(TestClient game, string name)
        where TView : Component
    {
        Button? button = null;
        game.Until(
            () => (button = game.World.All<TView>().SingleOrDefault()?.SceneObject.GetComponentsInChildren<Button>()
                .FirstOrDefault(button => button.Name == name && button.IsUsable)) is not null,
            name);
        new Player(game.World).Click(button!);
        game.Step(90);
    }

    private static AthleteMetaData Find(TestClient game, string templateId) =>
        game.Module<IAthletesProviderModule>().GetAthleteDataByTemplateId(templateId)!;

    private static GBSkinSlot Slot(TestClient game, string state) =>
        game.World.All<GBSkinSlot>().First(slot => slot.SceneObject.GetComponent<States>()!.Current == state);

    private static int Gems(TestClient game) =>
        game.Root.GetRecord<BallersCollectionComponentsDataRecord>().GetComponentData<LobbyBalanceData>()!.Gems!.Amount;
}
