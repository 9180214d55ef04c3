using Server.Athletes;
using Server.Inbox;
using Server.Lobby;
using Server.Matches;
using Server.Missions;
using Server.Players;
using Server.Ranks;
using Server.Rewards;
using Server.Rpc;
using Server.Season;
using Server.Shop;
using Server.Tables;
using Server.Tournaments;

namespace Server;

/// <param name="Do">Does it.</param>
public sealed record PlayerMethod(Func<PlayerCall, Answer> Do)
{
    /// <param name="method">Does it.</param>
    /// <param name="oncePer">It is done once for each value of this parameter.</param>
    public PlayerMethod(Func<PlayerCall, Answer> method, string oncePer)
        : this(method) => Once = parameters => parameters.Text(oncePer);

    /// <summary>By what a repeated call is known, whose answer was lost. None for what may be done again.</summary>
    public Func<Parameters, string>? Once { get; init; }

    /// <summary>By what another call is known that may be done again after this one. Usually none.</summary>
    public Func<Parameters, string?>? Outdates { get; init; }
}

/// <summary>All methods for clients with a session, and the services behind it.</summary>
public sealed class PlayerMethods
{
    /// <summary>Says nothing by which one could be told from the next. Its answer holds until the player has looked into the inbox.</summary>
    private const string ClaimAll = "claimAllPrizes";

    private readonly GameTables _tables;
    private readonly TournamentRules _tournaments;
    private readonly SeasonPass _season;
    private readonly MissionProgress _missions;
    private readonly Dictionary<string, PlayerMethod> _methods;

    public PlayerMethods(GameServerOptions options, GameTables tables)
    {
        _tables = tables;
        var tournaments = _tournaments = new TournamentRules(tables);
        var season = _season = new SeasonPass(tables);
        var unlocks = new AthleteUnlocks(tables);
        var granter = new Granter(tables, unlocks, options.Random);
        var missions = _missions = new MissionProgress(tables);
        var missionCards = new MissionCards(tables, missions);
        var ladder = new Ladder(tables, granter);
        var ranks = new RankMethods(tables);
        var skills = new SkillOffers(tables);
        var lineUps = new LineUps(tables);
        var athletes = new AthleteMethods(tables, new Catalogue(tables), skills);
        var athleteScenes = new AthleteScenes(tables, unlocks, skills, lineUps);
        var offers = new Offers(tables, unlocks);
        var shop = new ShopMethods(tables, offers, granter);
        var gemShop = new GemShop(tables, offers);
        var tournamentScene = new TournamentScene(tables, tournaments);
        var cards = new LobbyCards(tables, options.News);
        var lobby = new LobbyMethods(
            tables, offers, missions, season, tournamentScene, athleteScenes, cards, hasPost: !options.OneLocalPlayer);
        var settings = MatchSettings.Read(options.ContentFolder, tables.Skills);
        var claims = new ClaimMethods(missions, season, cards, granter, unlocks);
        var boards = new BoardMaker(tables, new KickOff(options.ContentFolder), options.Random);
        var matchEnd = new MatchEnd(tables, missions, ladder, tournaments);
        var matches = new MatchMethods(tables, boards, matchEnd, missionCards, offers, isTimed: !options.OneLocalPlayer);
        var lessons = new AfterMatchLessons(tables, missions, lineUps, athleteScenes);
        var summary = new SummaryScene(tables, missions, missionCards, ranks, athleteScenes, skills, tournamentScene, lessons);
        var scenes = new Dictionary<string, Func<PlayerCall, Answer>>
        {
            ["lobby"] = lobby.Scene,
            ["lineup"] = lineUps.Scene,
            ["manageTeam"] = athleteScenes.Collection,
            ["athletesUpgrades"] = athleteScenes.Upgrades,
            ["gameStore"] = shop.Scene,
            ["ranks"] = ranks.Scene,
            ["dailyMissions"] = call => missionCards.Scene(call.Player, "general-daily", "dailyMissions", call.Now),
            ["tournaments"] = tournamentScene.Get,
            ["seasonPass"] = season.Scene,
            ["inbox"] = new InboxScene(tables, missions).Get,
            ["questMissions"] = call => missionCards.Scene(call.Player, "general-quests", "questMissions", call.Now),
        };
        _methods = new Dictionary<string, PlayerMethod>
        {
            ["getScene"] = new(AndWhatWaits(call => scenes.TryGetValue(call.Parameters.Text("scene"), out var scene)
                ? scene(call)
                : throw RpcException.InvalidParameter("scene", "the name of a scene")))
            {
                Outdates = parameters => parameters.Text("scene") == "inbox" ? ClaimAll : null,
            },

            ["getGpeSettings"] = new(_ => new Answer { ["gpeSettings"] = settings }),
            ["initMatch"] = new(matches.Create),
            ["initPracticeMatch"] = new(matches.CreatePractice),
            ["getActiveMatch3"] = new(matches.GetActive),
            ["commitMatchEvents"] = new(matches.Commit),
            ["terminateMatch"] = new(matches.Terminate),
            ["getMatchSummary2"] = new(summary.Get),

            ["getAthletesCatalog"] = new(athletes.GetCatalogue),
            ["getSkills"] = new(athletes.GetSkills),
            ["getAthletesByPid2"] = new(athletes.GetOwned),
            ["getAthleteScene"] = new(athleteScenes.Athlete),
            ["upgradeAthlete"] = new(AndWhoCanGetBetter(athletes.UpgradeAthlete), oncePer: "sig"),
            ["upgradeAthleteSkill"] = new(athletes.ImproveSkill, oncePer: "sig"),
            ["equipAthleteSkill2"] = new(athletes.ImproveSkill, oncePer: "sig"),
            ["quickEquipAthleteSkill"] = new(athletes.ImproveSkill, oncePer: "sig"),
            ["equipAthleteSkin"] = new(gemShop.Wear),
            ["assignToLineup"] = new(lineUps.AssignAthlete),
            ["swapLineupPositions"] = new(lineUps.SwapPositions),

            ["updateProfile"] = new(lobby.UpdateProfile),
            ["markNewItemsAsSeen"] = new(lobby.MarkAsSeen),
            ["getRankStatus"] = new(ranks.Status),
            ["claimPrizes"] = new(AndWhatWaits(claims.Claim), oncePer: "sig"),
            ["claimPrizesInMatchSummaryScene"] = new(
                AndWhatWaits(AndWhoCanGetBetter(call =>
                {
                    // A lesson on the summary lets the player take nothing before the coach has spoken.
                    call.Player.HearLesson(tables.Lessons, LessonPlace.Summary);
                    if (MissionAt.Read(call.Parameters.Text("sig")) is not null)
                    {
                        // After a prize of the cup, he is silent.
                        call.Player.HearLesson(tables.Lessons, LessonPlace.Prize);
                    }

                    return claims.Claim(call);
                })),
                oncePer: "sig"),
            [ClaimAll] = new(AndWhatWaits(claims.ClaimAll)) { Once = _ => ClaimAll },

            ["makeInGamePurchase"] = new(gemShop.Purchase, oncePer: "sig"),
            ["createPurchase"] = new(shop.CreatePurchase),
            ["validatePurchase"] = new(shop.ValidatePurchase, oncePer: "purchaseId"),
            ["markPersonalOfferAsSeen"] = new(shop.MarkOfferAsSeen),
        };

        // Every screen tells it.
        Func<PlayerCall, Answer> AndWhatWaits(Func<PlayerCall, Answer> method) => call =>
        {
            var answer = method(call);
            answer["settings"] = lobby.Settings(call);
            return answer;
        };

        // After each prize the client offers anew whom it knows of. The player may have been at the upgrades since it was claimed.
        Func<PlayerCall, Answer> AndWhoCanGetBetter(Func<PlayerCall, Answer> method) => call =>
        {
            var answer = method(call);
            answer["matchSummary"] = new { widgets = summary.WhoCanGetBetter(call.Player) };
            return answer;
        };
    }

    public PlayerMethod this[string name] =>
        _methods.GetValueOrDefault(name) ?? throw new RpcException(RpcErrorCode.UnknownMethod, "There is no such method.");

    /// <summary>Brings what changes with time up to date, such as energy and seasons, before a call reads it.</summary>
    public void Turn(Player player, DateTime now)
    {
        player.Wallet.Refill(_tables.Economy.FreeEnergy, now);
        player.Standing.Turn(_tables.Ranks, now);
        _tournaments.Turn(player, now);
        _season.Turn(player, now);
        _missions.Turn(player, now);
    }
}
