using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Features.Athletes;
using Client.Features.Season;
using Client.Features.Summary;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Field;
using Client.Match.Presentation.Cameras;
using Client.Match.Sequence;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Fade;
using Newtonsoft.Json.Linq;
using Scene.Objects;

namespace Client.Features.Kickabout;

/// <summary>From one match to the next, without a lobby: choose how strong the opponents are, and play.</summary>
public interface IKickaboutModule
{
    Task Open();

    void Close();
}

public interface IKickaboutModuleInternal
{
    IReadOnlyList<Bet> Bets { get; }

    /// <summary>Which one the player chose last.</summary>
    int ChosenBet { get; set; }

    /// <summary>What the last match of this session ended with, if there was one.</summary>
    LastMatch? LastMatch { get; }

    /// <summary>What it has brought.</summary>
    RankProgress? LastProgress { get; }

    /// <summary>Somebody of the team stands beside the name of the game.</summary>
    Task ShowStar(int viewId);

    void OpenSeasonPass();

    Task Play();
}

/// <param name="Name">How strong the opponents are.</param>
/// <param name="Multiplier">How many times the rewards count.</param>
/// <param name="Energy">What it costs.</param>
/// <param name="IsPractice">Whether it counts for nothing and costs nothing.</param>
/// <param name="Signature">What the server knows it by.</param>
public sealed record Bet(string Name, int Multiplier, int Energy, bool IsPractice, string Signature);

public sealed record LastMatch(MatchResult Result, int HomeScore, int AwayScore);

[RegisteredAs<IKickaboutModule>]
public sealed class KickaboutModule(BaseClient client)
    : BaseModule(client), IKickaboutModule, IKickaboutModuleInternal, IMatchStateController
{
    // Until the player's own athletes are known.
    private const string AnyStarId = "baller:tilda";

    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IFadeModule _fade = null!;
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    private GBKickabout? _view;

    public override bool IsModuleEnabled => true;

    public IReadOnlyList<Bet> Bets { get; private set; } = [];

    public int ChosenBet { get; set; }

    public LastMatch? LastMatch { get; private set; }

    public RankProgress? LastProgress => _client.Modules.Get<IMatchSummaryModule>().LastProgress;

    public async Task Open()
    {
        // What is known already will do: a slow server keeps nobody from the next match.
        var news = FetchBets();
        if (Bets.Count == 0)
        {
            await news;
        }

        // The answer may come after the end of the game.
        if (!_client.IsAlive())
        {
            return;
        }

        Close();
        _view = await _assetService.InstantiateAsset<GBKickabout>("kickabout");
        _client.Modules.Get<IUICameraModule>().SetOnUICamera(_view.SceneObject);
        _view.Initialize(this);
        _fade.Reveal();
    }

    public void Close()
    {
        _view?.SceneObject.Destroy();
        _view = null;
    }

    public Task ShowStar(int viewId) => _renderer.RequestRenderedAthleteByTemplateId(
        _athletes.GetStrongestOwnedAthlete()?.TemplateId ?? AnyStarId, viewId, ScreensWithAthletes.Lobby);

    public void OpenSeasonPass() => _client.Factories.Get<IFlowFactory>().Create<OpenSeasonPassFlow>().Execute();

    public async Task Play()
    {
        var matches = _client.Modules.Get<IMatchSequenceModule>();
        var result = StartMatchResult.Fail;
        if (ChosenBet < Bets.Count)
        {
            var bet = Bets[ChosenBet];
            result = await matches.CreateNewMatch(bet.Signature, bet.IsPractice);
        }

        // Whoever has no energy left may still play for fun.
        if (result == StartMatchResult.NotEnoughEnergy && Bets.FirstOrDefault(bet => bet.IsPractice) is { } practice)
        {
            result = await matches.CreateNewMatch(practice.Signature, isPractice: true);
        }

        if (result != StartMatchResult.Success)
        {
            await Open();
            return;
        }

        await _fade.Cover();
        Close();
        await _client.Factories.Get<IFlowFactory>().Create<StartMatchFlow>(/* allowTutorial: */ false).ExecuteAsync();
    }

    public async Task OnMatchStateChanged(MatchState state)
    {
        var match = _client.Modules.Get<IMatchModule>();
        if (state == MatchState.MatchInit)
        {
            _fade.Reveal();
        }
        else if (state == MatchState.MatchEnd)
        {
            // Who leaves has neither won nor lost.
            var isLeft = _client.Modules.Get<IMatchSummaryModule>().IsSkipped;
            LastMatch = isLeft ? null : new LastMatch(match.MatchResult, match.HomeScore, match.AwayScore);
        }
        else if (state == MatchState.MatchCompleted)
        {
            _client.Modules.Get<IFieldModule>().Destroy();
            await Open();
        }
    }

    private async Task FetchBets()
    {
        var response = await _server.Send(new ServerRequest(new GetScenePayloadData("lobby")));
        if (response.Data.Records?.GetValueOrDefault("lobby") is not { } lobby)
        {
            return;
        }

        var isFirstTime = Bets.Count == 0;
        var bets = lobby.SelectTokens("$..bets[*]").ToArray();
        Bets = [.. bets.Select(Read)];

        // The server proposes practice to those who have no energy left for anything else.
        var proposed = Math.Max(Array.FindIndex(bets, bet => (bool?)bet["isSelected"] == true), 0);
        if (isFirstTime || (proposed < Bets.Count && Bets[proposed].IsPractice))
        {
            ChosenBet = proposed;
        }

        if (_view.IsAlive())
        {
            _view.ShowBets();
        }
    }

    private static Bet Read(JToken bet) => new(
        (string?)bet["difficulty"] ?? string.Empty,
        (int?)bet["multiplier"] ?? 1,
        (int?)bet.SelectToken("cost.energy.amount") ?? 0,
        (string?)bet["type"] == "practice_match",
        (string?)bet.SelectToken("cta[0].sig") ?? string.Empty);
}
