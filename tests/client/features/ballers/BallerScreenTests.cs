/*
 * Plays the page of a single athlete through a simulated player and checks what the screen, the
 * client's records and the server's log show afterwards. A test gets a running client from Visit
 * in BallerVisit, presses buttons by name through Click, and reads the outcome from World, Root or
 * a module. Trouble with the server is staged on game.Way, which can rewrite, delay, refuse or
 * lose answers. These hooks are set after Visit has returned, so the page itself opens
 * undisturbed. Every test that needs a game owns it and disposes it, so no state passes from one
 * test to another.
 */
using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Ballers;
using Client.Features.Ballers.Flows;
using Client.Features.Ballers.Views;
using Client.Features.Lobby;
using Client.Features.Lobby.LineUp;
using Client.Features.Rewards;
using Client.Features.Rewards.Purchasing;
using Client.Features.Rewards.Shop;
using Client.Features.Skills;
using Client.Match.Actors;
using Client.Match.Setup;
using Client.Server;
using Client.Ui.Screens.Errors;
using Newtonsoft.Json.Linq;
using Scene.Input;
using Scene.Rendering;
using Scene.Widgets;
using Sixaside.Samples;
using static Tests.Client.Features.Ballers.BallerVisit;

namespace Tests.Client.Features.Ballers;

public sealed class BallerScreenTests
{
    /// <summary>
    /// Runs once with the mouse and once with Enter. The pointer is moved to the button beforehand,
    /// so in both cases the presses are aimed at the upgrade from the start.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hand_that_hammers_on_the_upgrade_pays_once(bool isKey)
    {
        using var game = Visit("baller:juno", SamplePlayer.Rich);
        var upgrade = game.World.All<GBBallerScreen>().Single().SceneObject.Find("upgradeBallerButton")!.GetComponent<Button>()!;
        game.Player.MoveTo(upgrade);
        game.Step(60);
        var paid = 0;
        // Counts the clicks that the button lets through, not the requests that reach the server.
        // A press that the button swallows leaves the number as it is.
        upgrade.Clicked += () => paid++;

        // Sixty presses with 7 steps between them make 420 steps of hammering without a longer
        // pause.
        for (var press = 0; press < 60; press++)
        {
            if (isKey)
            {
                game.Player.Tap(Key.Enter);
            }
            else
            {
                game.Player.Press();
                game.Player.Release();
            }

            game.Step(7);
        }

        // After 420 steps of presses only the first has counted. The 60 quiet steps and the single
        // click that follow must bring the count to 2, which shows that the button is held back by
        // the hammering and is not dead for good.
        Assert.Equal(1, paid);
        game.Step(60);
        game.Player.Click(upgrade);
        game.Until(() => paid == 2);
    }

    /// <summary>
    /// Follows one athlete through purchase, upgrade, line-up, second skill and skin, then starts a
    /// second client and compares what plays in the match with what the first one showed. The order
    /// matters: each step needs the athlete to be owned, and the numbers to compare are read only
    /// after the last change.
    /// </summary>
    [Fact]
    public void Who_is_bought_made_better_dressed_and_put_into_the_team_plays_the_next_match_after_a_restart_too()
    {
        // For sale at mid-season, with enough cards for the second skill, and clothes that the rest of the gems pays for.
        const string Newcomer = "baller:walt";
        const string Pyjamas = "baller:walt:pyjamas";
        using var game = Visit(Newcomer, SamplePlayer.MidSeason);
        // Taken before anything is bought, as both later checks of the balance subtract from this
        // one number.
        var gems = Gems(game);

        Click<GBBallerScreen>(game, "gemPurchaseButton");
        Click<GBConfirmGemPurchasePopup>(game, "confirmButton");
        Click<GBBallerUnlockClaim>(game, "closeButton");
        Assert.Equal(gems - 340, Gems(game));

        // Read after the purchase and before the upgrade, so that level + 1 in the match proves
        // that exactly one upgrade has been kept.
        var level = Find(game, Newcomer).Level;
        Click<GBBallerScreen>(game, "upgradeBallerButton");
        Click<GBBallerScreen>(game, "assignToLineupButton");
        Click<GBReplaceAthletesPopUp>(game, "confirmButton");
        Assert.Contains(game.Reports, report =>
            report.Contains("lineup_assign_confirm {assigned_baller_name: Walt Hemmer", StringComparison.Ordinal));

        // A new level is seen in the stats.
        Click<GBBallerScreen>(game, "changeScreenButton");
        Click<GBBallerScreen>(game, "equipButton");
        Click<GBEquipSkillPopup>(game, "confirmButton");
        Click<GBBallerScreen>(game, "showSkinsButton");
        ClickSkin(game, "purchasable");
        Click<GBSkinOfferPopup>(game, "purchaseButton");
        // Escape takes back the question but leaves the offer open, since purchaseButton can be
        // pressed on the same popup again. The second round is the one that is confirmed.
        game.Player.Tap(Key.Escape);
        game.Step(30);
        Click<GBSkinOfferPopup>(game, "purchaseButton");
        Click<GBSkinOfferPopup>(game, "confirmButton");
        Click<GBSkinClaim>(game, "equipButton");
        // 340 for the athlete and 250 for the skin make 590. Had the purchase that was broken off
        // with Escape been charged as well, the balance would be lower by another 250.
        Assert.Equal(gems - 340 - 250, Gems(game));
        // The expected values have to be fetched while the first client still runs, because the
        // next line ends it.
        var values = Find(game, Newcomer).Trainables;
        game.Kill();

        // The second client starts on the data folder of the first, so it goes on with the same
        // game instead of a fresh one.
        using var next = new TestClient(game.DataFolder).UntilStarted();
        next.StartMatch(playsItself: true);
        var player = next.Module<IBoardProvider>().Board!.Athletes.Values.Single(athlete => athlete.TemplateId == Newcomer);
        Assert.Equal(level + 1, player.Level);
        Assert.Equal(2, player.Skills.Count);
        // Shown and played values may lie up to 0.5 apart: 71 on the page agrees with 70.6 in the
        // match, but not with 70.4.
        Assert.Equal(
            [values.Accuracy, values.Vision, values.Agility],
            new float[] { player.Trainables.Accuracy, player.Trainables.Vision, player.Trainables.Agility },
            (shown, played) => Math.Abs(shown - played) <= 0.5f);
        // The figure on the pitch is found by the id that the athlete has in this match, not by
        // the template id. Its gear must have the colour of the pyjamas' portrait, which shows
        // that the skin was put on and not merely bought.
        var figure = next.World.All<GBMatchAthleteActor>()
            .Single(actor => actor.ID == player.Id).SceneObject.GetComponentInChildren<Figure>()!;
        var portrait = next.Root.GetRecord<AthletesProviderData>().AthletesCatalog.GetPortrait(Pyjamas);
        Assert.Equal(portrait.GearColor, figure.Look.GearColor);
    }

    /// <summary>
    /// The player has 150 gems and lacks 170, so the athlete costs 320. The gems bought here add
    /// 260, which makes 410 and is enough to go on with the purchase on the same page.
    /// </summary>
    [Fact]
    public void Who_lacks_gems_can_buy_them_beside_the_athlete_and_goes_on_there()
    {
        using var game = Visit("baller:pim", SamplePlayer.New);

        Click<GBBallerScreen>(game, "gemPurchaseNotEnough");

        // The popup is kept in a variable because the same object is asked again after the
        // payment, when it must already be closed beneath the reward.
        var popup = Assert.Single(game.World.All<GBNotEnoughGemsPopup>());
        Assert.Contains(popup.SceneObject.GetComponentsInChildren<Label>(), label => label.Text == "Gems you still need: 170");
        Assert.Equal(150, Gems(game));
        Click<GBNotEnoughGemsPopup>(game, "purchaseButton");
        Click<GBStorePurchase>(game, "payButton");
        game.UntilOpen<MissionRewardWidget>();
        Assert.False(popup.IsOpen, "It would flash up once more after \"Collect\".");
        Click<MissionRewardWidget>(game, "closeButton");
        // The page must have exchanged its button by now: this one is for a price that can be
        // paid. Pressing it only opens the question, so the balance below is still the full 410.
        Click<GBBallerScreen>(game, "gemPurchaseButton");
        Assert.Equal(150 + 260, Gems(game));
        Assert.Single(game.World.All<GBConfirmGemPurchasePopup>());
    }

    /// <summary>
    /// Hammers on Escape while the reward for the bought gems is open and answers are slow, so that
    /// several ways back could overlap.
    /// </summary>
    [Fact]
    public void Whoever_leaves_in_a_hurry_after_buying_gems_beside_an_athlete_is_in_one_room()
    {
        using var game = Visit("baller:pim", SamplePlayer.New);
        Click<GBBallerScreen>(game, "gemPurchaseNotEnough");
        Click<GBNotEnoughGemsPopup>(game, "purchaseButton");
        Click<GBStorePurchase>(game, "payButton");
        game.UntilOpen<MissionRewardWidget>();
        game.Step(40);
        // Every call is slowed from here on, but not the payment before it. With 8 steps between
        // the presses, a later Escape can arrive while an earlier one still waits for its answer.
        game.Way.Delay = _ => 0.15f;

        for (var presses = 0; presses < 3; presses++)
        {
            game.Player.Tap(Key.Escape);
            game.Step(8);
        }

        game.Step(120);
        game.UntilFree();
        // The sum must be exactly 1: 0 would mean that the player is neither on the page nor in
        // the collection, and 2 that both are open or one of them twice.
        Assert.Equal(1, game.World.All<GBBallerScreen>().Count + game.World.All<GBBallersCollectionRoot>().Count);
    }

    [Fact]
    public void What_an_upgrade_has_cost_is_seen_also_when_the_server_tells_nothing_more_of_the_athlete()
    {
        using var game = Visit("baller:bosko", SamplePlayer.MidSeason);
        var stars = Stars();
        // The page's data comes back empty after the upgrade, so the new balance has to reach the
        // screen without it.
        game.Way.Spoil = (method, answer) => method == "getAthleteScene" ? """{ "result": {} }""" : answer;

        Click<GBBallerScreen>(game, "upgradeBallerButton");

        // The number rolls down, so the test waits for the first lower value and does not ask for
        // a final one. It reads the label itself, as a right number in a record would not prove
        // that the player sees it.
        game.Until(() => Stars() < stars);

        int Stars() => (int)game.World.All<GBBalance>().Single(balance => balance.Currency == "star")
            .SceneObject.GetComponentInChildren<RollingNumber>()!.Value;
    }

    /// <summary>
    /// The client believes that it has enough gems while the server knows better. The refused
    /// purchase must correct the balance, open the offer of gems and change the button on the page.
    /// </summary>
    [Fact]
    public void Whoever_has_spent_the_gems_for_an_athlete_on_another_computer_is_offered_more()
    {
        using var game = Visit("baller:kesh", SamplePlayer.MidSeason);
        var gems = Gems(game);
        // The server has taken the gems, but the page still offers the athlete at a price that
        // seems payable. That is why gemPurchaseButton can be pressed below.
        BuyElsewhere(game, "baller:walt");

        Click<GBBallerScreen>(game, "gemPurchaseButton");
        Click<GBConfirmGemPurchasePopup>(game, "confirmButton");

        // Only the 340 for the athlete bought elsewhere are gone: the balance has been brought up
        // to date, and the refused purchase has cost nothing.
        Assert.Equal(gems - 340, Gems(game));
        Click<GBNotEnoughGemsPopup>(game, "closeButton");
        Click<GBBallerScreen>(game, "gemPurchaseNotEnough");
        Assert.Single(game.World.All<GBNotEnoughGemsPopup>());
    }

    [Fact]
    public void A_price_that_is_too_high_says_so_when_the_server_fails()
    {
        using var game = Visit("baller:pim", SamplePlayer.New);
        // The press on a price that is too high leads to makeInGamePurchase. If that call fails
        // for a reason other than missing gems, an error has to be shown in place of the offer.
        game.Way.Refuse("makeInGamePurchase", code: 1);

        Click<GBBallerScreen>(game, "gemPurchaseNotEnough");

        game.Until(() => game.Module<IErrorUIModule>().IsUp(ServerErrors.SomethingWentWrong));
    }

    [Fact]
    public void Gems_that_are_not_on_sale_any_more_are_no_silent_failure_beside_an_athlete()
    {
        using var game = Visit("baller:pim", SamplePlayer.New);
        Click<GBBallerScreen>(game, "gemPurchaseNotEnough");
        // Set once the popup is open, so that only the order for gems is answered with an empty
        // result. There is then nothing to pay for, and the player has to be told so.
        game.Way.Spoil = (method, answer) => method == "createPurchase" ? """{ "result": {} }""" : answer;

        Click<GBNotEnoughGemsPopup>(game, "purchaseButton");

        game.Until(() => game.Module<IErrorUIModule>().IsUp(ServerErrors.SomethingWentWrong));
    }

    [Fact]
    public void Whoever_is_about_to_pay_for_gems_stays_beside_the_athlete()
    {
        using var game = Visit("baller:pim", SamplePlayer.New);
        Click<GBBallerScreen>(game, "gemPurchaseNotEnough");
        // Click steps the game another 90 steps after its press, so the delay must outlast them
        // for Escape to fall into the wait for the order.
        game.Way.Delay = method => method == "createPurchase" ? 3f : 0f;
        Click<GBNotEnoughGemsPopup>(game, "purchaseButton");

        game.Player.Tap(Key.Escape);
        game.Until(() => game.World.All<GBStorePurchase>().Count == 1);

        // Escape during the wait must not close the offer of gems: the payment window comes up and
        // the popup is still there beneath it.
        Assert.Single(game.World.All<GBNotEnoughGemsPopup>());
    }

    [Fact]
    public void Whoever_has_bought_an_athlete_does_not_leave_before_the_page_has_changed()
    {
        using var game = Visit("baller:kesh", SamplePlayer.MidSeason);
        // The data for the changed page is held back for a long time, so the welcome is already
        // open while the page behind it is still that of an athlete for sale. Both presses of
        // Escape fall into this gap.
        game.Way.Delay = method => method == "getAthleteScene" ? 6f : 0f;
        Click<GBBallerScreen>(game, "gemPurchaseButton");
        Click<GBConfirmGemPurchasePopup>(game, "confirmButton");
        game.Until(() => game.World.All<GBBallerUnlockClaim>().Count == 1);

        game.Step(60);
        game.Player.Tap(Key.Escape);
        game.Step(60);
        game.Player.Tap(Key.Escape);

        game.Until(() => game.World.All<GBBallerScreen>().Count == 1);
        // The presses must have led neither past the page nor back to the collection.
        Assert.Empty(game.World.All<GBBallersCollectionRoot>());
    }

    [Fact]
    public void When_a_bought_athlete_cannot_be_shown_all_athletes_are()
    {
        using var game = Visit("baller:kesh", SamplePlayer.MidSeason);
        // The purchase goes through, but the page cannot be built anew from the empty answer.
        // After the welcome is closed the player must land in the collection, not on a page with
        // the old price.
        game.Way.Spoil = (method, answer) => method == "getAthleteScene" ? """{ "result": {} }""" : answer;

        Click<GBBallerScreen>(game, "gemPurchaseButton");
        Click<GBConfirmGemPurchasePopup>(game, "confirmButton");
        game.Until(() => game.World.All<GBBallerUnlockClaim>().Any());
        Click<GBBallerUnlockClaim>(game, "closeButton");
        game.UntilOpen<GBBallersCollectionRoot>();

        Assert.Empty(game.World.All<GBBallerScreen>());
    }

    [Fact]
    public void Whoever_is_refused_the_next_athlete_is_in_front_of_all_of_them()
    {
        using var game = Visit("baller:juno", SamplePlayer.Rich);
        // Affects the athlete reached by the arrow, as the first one has been loaded already. The
        // fall-back goes one room back to the collection, and not as far as the lobby.
        game.Way.Spoil = (method, answer) => method == "getAthleteScene" ? """{ "result": {} }""" : answer;

        Click<GBBallerScreen>(game, "arrowRight");
        game.UntilOpen<GBBallersCollectionRoot>();

        Assert.Empty(game.World.All<GBBallerScreen>());
        Assert.Empty(game.World.All<GBLobbyRoot>());
    }

    [Fact]
    public void One_goes_through_all_athletes_and_not_on_to_the_tokens_behind_them()
    {
        using var game = Visit("baller:juno", SamplePlayer.Rich);
        // The list follows the order of the places in the collection. A place without an athlete
        // holds null, here the last one for the tokens, so places[^2] is the last athlete.
        var places = game.Root.GetRecord<BallersCollectionDataRecord>().TemplateIds;
        Assert.Null(places[^1]);

        // The pairs are left and right: the first athlete has no way left, the second has both,
        // and the last has no way right although the place of the tokens follows.
        Assert.Equal((false, true), ArrowsOf(places[0]!));
        Assert.Equal((true, true), ArrowsOf(places[1]!));
        Assert.Equal((true, false), ArrowsOf(places[^2]!));

        // Whoever browses by keys is at the way back then, and stays there when they hammer on.
        ArrowsOf(places[^4]!);
        game.Player.Tap(Key.Shift);
        game.Do(() => game.World.Input.Focus.Set(game.World.All<GBBallerScreen>().Single().SceneObject.Find("arrowRight")!.GetComponent<Button>()));
        game.Step(60);
        // From places[^4] two presses lead over [^3] to [^2]. There the right arrow vanishes and
        // the focus moves to the left one, so the rest of the 16 presses hit arrowLeft and must
        // not lead back.
        for (var presses = 0; presses < 16; presses++)
        {
            game.Player.Tap(Key.Enter);
            game.Step(15);
        }

        Assert.Equal(places[^2], game.Module<IBallersCollectionModule>().CurrentBallerScreenTemplateId);
        Assert.Equal("arrowLeft", (game.World.Input.Focus.Current as Button)?.Name);

        (bool Left, bool Right) ArrowsOf(string templateId)
        {
            // Loads the page of the given athlete in place, so the arrows can be read for any
            // position without browsing there.
            game.Run<ReloadBallerScreenFlow>(null!, "tests", templateId);
            var screen = game.World.All<GBBallerScreen>().Single().SceneObject;
            return (screen.Find("arrowLeft")!.IsActive, screen.Find("arrowRight")!.IsActive);
        }
    }

    [Fact]
    public void Whoever_comes_back_to_an_athlete_finds_the_same_one_whoever_was_dressed_meanwhile()
    {
        using var game = Visit("baller:juno", SamplePlayer.MidSeason);
        var before = NameOnScreen();
        // Dresses another athlete than the one on the page, past the screen. This must not change
        // which athlete counts as the open one.
        game.Complete(() => game.Module<IBallersCollectionModule>().EquipSkin("baller:kesh:round-one", "baller:kesh", "Round one"));

        // The id comes from the module and is not written out as juno. If dressing kesh had moved
        // it, the reload would show kesh and the names would differ.
        game.Run<ReloadBallerScreenFlow>(null!, "tests", game.Module<IBallersCollectionModule>().CurrentBallerScreenTemplateId);

        Assert.Equal(before, NameOnScreen());

        string NameOnScreen() =>
            game.World.All<GBBallerScreen>().Single().SceneObject.Find("nameLabel")!.GetComponent<Label>()!.Text;
    }

    [Fact]
    public void Whoever_is_taken_away_from_an_athlete_who_has_just_got_better_can_go_on()
    {
        using var game = Visit("baller:bosko", SamplePlayer.MidSeason);
        var screen = game.World.All<GBBallerScreen>().Single().SceneObject;
        var level = screen.Find("levelLabel")!.GetComponent<Label>()!;
        var before = level.Text;
        // Pressed directly and not through Click, whose 90 further steps could run past the moment
        // in which the new level is being celebrated.
        game.Player.Click(screen.Find("upgradeBallerButton")!.GetComponent<Button>()!);
        game.Until(() => level.Text != before, "the new level");
        // A condition for the test: the game must still be holding back its player when the page
        // is closed, or the wait at the end would prove nothing.
        Assert.False(game.IsFree);

        game.Do(() => game.Module<IBallersCollectionModule>().CloseBallerScreen(clearOpenedSkinId: true));

        game.UntilFree();
    }

    [Fact]
    public void Skill_cards_keep_the_marks_of_their_rarity_when_the_athlete_changes()
    {
        using var game = Visit("baller:bosko", SamplePlayer.MidSeason);
        var marks = Marks();

        Click<GBBallerScreen>(game, "upgradeBallerButton");
        // The upgrade turns the page to the stats, so it has to be turned back before the cards
        // can be compared.
        Click<GBBallerScreen>(game, "changeScreenButton");

        // With cards of one rarity only, mixed-up marks would go unnoticed. Two different ones
        // make the comparison below meaningful.
        Assert.Equal(2, marks.Distinct().Count());
        Assert.Equal(marks, Marks());

        SkillRarity[] Marks() => [.. game.World.All<ActionCardPreview>().Select(card => card.Rarity)];
    }

    [Fact]
    public void Only_the_question_that_was_answered_closes()
    {
        using var game = Visit("baller:bosko", SamplePlayer.MidSeason);
        var collection = (IBallersCollectionModuleInternal)game.Module<IBallersCollectionModule>();
        var baller = game.Root.GetRecord<AthleteSceneDataRecord>().Baller!;
        // Both calls go to the module, not through buttons, so that the upgrade is answered while
        // the question about the skill is still open.
        game.Complete(async () =>
        {
            await collection.ShowEquipPopup(baller.Skills![0].Skills);
            await collection.PerformAthleteUpgrade(baller.Athlete.Id, baller.Upgrade!.Cta[0].Signiature);
        });

        // The variable still holds the data from before the upgrade, so the record is fetched
        // afresh to compare old and new level.
        Assert.Equal(baller.Athlete.Level + 1, game.Root.GetRecord<AthleteSceneDataRecord>().Baller!.Athlete.Level);
        Assert.True(Assert.Single(game.World.All<GBEquipSkillPopup>()).IsOpen);
    }

    [Fact]
    public void The_next_level_of_a_skill_is_known_also_when_the_server_does_not_tell_it()
    {
        using var game = Visit("baller:pim", SamplePlayer.MidSeason);
        var screen = game.Root.GetRecord<BallersCollectionDataRecord>().OpenedBallerScreenData!;
        var skill = screen.Skills!.First(skill => skill.Skills.Upgrade is { Status: SkillUpgradeStatus.Upgradeable });
        // The copies made by with leave the game's own records as they are. Only NextLevel is
        // taken away, while the rest of the upgrade stays.
        var details = skill.Skills with { Upgrade = skill.Skills.Upgrade! with { NextLevel = null } };

        // Without a word from the server the next level is counted from the present one: a skill
        // at level 3 gets 4.
        Assert.Equal(details.Level + 1, Show(screen with { Skills = [skill with { Skills = details }] }).NextLevel);

        // Before the first level there is no second one.
        var unlearned = skill with { Status = SkillStatus.Missing, Skills = details with { Upgrade = null } };
        Assert.Null(Show(screen with { Skills = [unlearned] }).NextLevel);

        SkillData Show(BallerScreenData known) =>
            SkillData.CreateFromBallerScreenData(details.Id, known, game.Module<ISkillsDataProvider>());
    }

    /// <summary>
    /// Needs no game, as it only reads JSON. Skill b has an upgrade without any offers, c has no
    /// upgrade at all, and d is missing and names two targets for its cards.
    /// </summary>
    [Fact]
    public void What_the_server_leaves_out_about_an_athlete_has_a_value_or_is_not_there()
    {
        var baller = JObject.Parse("""
            {
              "athlete": { "templateId": "a" }, "attributes": { "current": {} },
              "upgrade": { "status": "unavailable", "nextLevel": null },
              "skills": [{ "skills": { "id": "b", "upgrade": { "status": "in-progress" } } }, { "skills": { "id": "c" } }, {
                "status": "missing",
                "skills": { "id": "d", "upgrade": { "shards": { "target": 9 } }, "equip": { "shards": { "target": 5 } } }
              }]
            }
            """).Read<BallerScreenData>()!;

        Assert.Equal((null, null, 0), (baller.Upgrade!.NextLevel, baller.Upgrade.CtaExpiredAt, baller.Upgrade.Cta.Count));
        Assert.Null(baller.AvailableAthlete);
        Assert.Empty(baller.Skills![0].Skills.Upgrade!.Cta);
        // No upgrade at all is read as the highest level reached, while a status that is given is
        // kept.
        Assert.Equal([SkillUpgradeStatus.InProgress, SkillUpgradeStatus.MaxLevel], baller.Skills.Take(2).Select(skill => skill.UpgradeStatus));
        // A missing skill must first be equipped, so its 5 cards count and not the 9 of the
        // upgrade.
        Assert.Equal(5, baller.Skills[2].Shards.Target);
    }

    [Fact]
    public void A_skill_that_leads_nowhere_is_one_that_the_athlete_has_and_not_a_missing_one()
    {
        using var game = Visit("baller:pim", SamplePlayer.MidSeason);
        // Renaming the key makes the upgrade disappear for the reader, while the rest of the skill
        // arrives unchanged.
        game.Way.Spoil = (method, answer) => method == "getAthleteScene"
            ? answer.Replace("\"upgrade\":{\"status\":\"upgradeable\"", "\"nothing\":{\"status\":\"upgradeable\"")
            : answer;

        // The page was loaded before the answers were changed, so it has to be loaded again.
        game.Run<ReloadBallerScreenFlow>(null!, "tests", "baller:pim");

        var known = game.Root.GetRecord<AthleteSceneDataRecord>().Baller!.Skills!;
        // Makes sure that an equipped skill without an upgrade is really there, as otherwise the
        // count below would not touch this case.
        Assert.Contains(known, skill => skill is { Status: SkillStatus.Equipped, Skills.Upgrade: null });
        Assert.Equal(
            known.Count(skill => skill.Status == SkillStatus.Equipped),
            game.World.All<GBBallerSkillContainer>().Count(card =>
                card.SceneObject.Find("topLabel")!.GetComponent<Label>()!.Text.StartsWith("LVL", StringComparison.Ordinal)));
    }

    [Fact]
    public void Who_joins_while_their_player_is_in_the_shop_is_one_of_the_team_afterwards()
    {
        using var game = Visit("baller:kesh", SamplePlayer.MidSeason);
        // Taken before the visit to the shop, because the offer comes from the record of the page
        // that is being left.
        var offer = game.Root.GetRecord<AthleteSceneDataRecord>().Widgets[0].Payload!["cta"]!;
        VisitShop(game);
        Buy(game, offer);

        Click<GBLobbyShop>(game, "backButton");

        // This press is the check: Click waits for a usable upgrade button, which the page has
        // only for an athlete who has been bought.
        Click<GBBallerScreen>(game, "upgradeBallerButton");
    }

    [Fact]
    public void Whoever_gets_into_the_team_by_an_answer_that_was_lost_can_still_be_made_better()
    {
        using var game = Visit("baller:pim", SamplePlayer.MidSeason);
        // The server carries out the assignment and only its answer is lost, so client and server
        // disagree until the client asks again. The error window has to be pressed away first.
        game.Way.LosesAnswer = method => method == "assignToLineup";
        Click<GBBallerScreen>(game, "assignToLineupButton");
        Click<GBReplaceAthletesPopUp>(game, "confirmButton");
        Click<GBErrorUIModule>(game, "button");
        // The sum over all skills spares the test from knowing which one the first usable button
        // belongs to.
        var levels = Find(game, "baller:pim").Skills.Sum(skill => skill.Level);

        Click<GBBallerScreen>(game, "upgradeButton");
        Click<GBUpgradeSkillPopup>(game, "confirmButton");

        Assert.Equal(levels + 1, Find(game, "baller:pim").Skills.Sum(skill => skill.Level));
    }

    [Fact]
    public void Whoever_presses_Enter_on_after_an_athlete_has_come_into_the_team_pays_nothing()
    {
        using var game = Visit("baller:pim", SamplePlayer.MidSeason);
        game.Player.Tap(Key.Shift);
        foreach (var name in (string[])["upgradeBallerButton", "assignToLineupButton"])
        {
            // On the way there the focus was at the price.
            game.World.Input.Focus.Set(game.World.All<GBBallerScreen>().Single().SceneObject.Find(name)!.GetComponent<Button>());
        }

        // Joining the team takes two presses, the button and its confirmation, so four leave two
        // over that could hit the price.
        for (var presses = 0; presses < 4; presses++)
        {
            game.Step(60);
            game.Player.Tap(Key.Enter);
        }

        game.Step(60);
        // The last call that the server heard is the assignment, so no upgrade was paid for after
        // it.
        Assert.Equal("assignToLineup", (string?)game.Way.Heard[^1]["method"]);
    }

    /// <summary>What a press opens takes a few steps there, and nothing lies over the button until then.</summary>
    [Theory]
    [InlineData("baller:tilda", "infoButton")]
    [InlineData("baller:pim", "upgradeButton")]
    public void On_a_slow_computer_an_impatient_second_press_opens_nothing_twice(string templateId, string name)
    {
        using var game = Visit(templateId, SamplePlayer.MidSeason, isSlow: true);
        // A page may carry several buttons of this name, one for each skill, so the first usable
        // one is taken.
        var button = game.World.All<GBBallerScreen>().Single().SceneObject.GetComponentsInChildren<Button>()
            .First(button => button.Name == name && button.IsUsable);

        game.Player.DoubleClick(button);
        game.Step(90);

        // Each case opens another kind of window, and the sum serves both: 1 means that the second
        // press has opened nothing more.
        Assert.Equal(1, game.World.All<GBSkillInfoModule>().Count + game.World.All<GBUpgradeSkillPopup>().Count);
    }

    [Fact]
    public void Whoever_browses_on_to_another_level_sees_the_next_athlete_and_no_feast()
    {
        using var game = Visit("baller:tilda", SamplePlayer.MidSeason);
        var screen = Assert.Single(game.World.All<GBBallerScreen>());

        game.Player.Click(screen.SceneObject.GetComponentsInChildren<Button>().First(button => button.Name == "arrowRight"));
        game.Until(() => game.World.All<GBBallerScreen>().Any(other => other != screen), "the next athlete");
        // Two steps are too few for a feast to end, so an old page that is kept for one would
        // still be counted below.
        game.Step(2);

        var shown = game.Module<IBallersCollectionModule>().CurrentBallerScreenTemplateId;
        // Only with different levels can the change of athlete be mistaken for an upgrade, so this
        // secures the case under test.
        Assert.NotEqual(Find(game, "baller:tilda").Level, Find(game, shown).Level);
        Assert.NotEqual(screen, Assert.Single(game.World.All<GBBallerScreen>()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_comes_from_the_line_up_reads_first_and_puts_in_the_team_whom_they_find_or_dress(bool dresses)
    {
        using var game = Visit("baller:juno", SamplePlayer.MidSeason);
        // Opens the page anew as if from the line-up. There the offer to assign is hidden at
        // first, and either choosing a skin or going on to another athlete must bring it back.
        game.Run<OpenBallerScreenFromLineUpFlow>("baller:juno");
        Assert.False(CanAssign());

        if (dresses)
        {
            Click<GBBallerScreen>(game, "showSkinsButton");
            ClickSkin(game, "purchasable");
            Click<GBSkinOfferPopup>(game, "purchaseButton");
            Click<GBSkinOfferPopup>(game, "confirmButton");
            Click<GBSkinClaim>(game, "equipButton");
        }
        else
        {
            Click<GBBallerScreen>(game, "arrowRight");
        }

        Assert.True(CanAssign());

        bool CanAssign() => game.World.All<GBBallerScreen>().Single().SceneObject.Find("assignContent")!.IsActive;
    }
}
