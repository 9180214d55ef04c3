using Client.Core;
using Client.Core.Controllers;
using Client.Features.Lobby.Identity;
using Client.Features.Missions.Leagues;
using Client.Features.Rewards;
using Client.Ui.Screens;
using Client.Ui.Widgets;
using Scene.Objects;

namespace Client.Features.Lobby;

[RegisteredAs<ILobbyCardsModule>]
public sealed class LobbyCardsModule(BaseClient client)
    : ServerScreenModule<LobbyData, LobbyComponentData>(client), ILobbyCardsModule, IInitializeFlexWidgets, IPlayerIdentityController
{
    private readonly LeaguesData _leagues = client.GetRecord<LeaguesData>();
    [Neighbour] private readonly IFlexibleFrameService _frames = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IPlayerIdentityModule _identity = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;
    private GBLobbyRoot? _root;

    public override void OnInit()
    {
        IFlexWidgetMapper[] cards =
        [
            new LeagueLobbyMapper(_client.Time),
            new IncentivizedActionMapper(),
            new LobbyExternalLinkMapper(),
            new PlayroomMapper(),
            new LobbyLeaguePracticeWidgetMapper(),
            new LobbyFieldWidgetMapper(),
            new UnlockedFeatureWidgetMapper(),
        ];
        Array.ForEach(cards, _frames.RegisterMapper);
    }

    public async Task ShowCards(GBLobbyRoot root)
    {
        _root = root;
        var cards = _moduleData.Cards;
        foreach (var league in root.Cards.GetWidgets.OfType<LobbyLeaguesWidget>())
        {
            league.LeagueNames = [.. _leagues.LeagueNames.Select(LeaguesData.Shorten)];
        }

        var list = root.CreateCardList();
        await LoadWidgets(list, cards.Where(card => _frames.Map(card) is not { } data || !root.Cards.TryPopulate(data)));
        if (root.IsAlive() && cards == _moduleData.Cards)
        {
            root.ShowCards(list);
        }
        else if (list.IsAlive())
        {
            list.SceneObject.Destroy();
        }
    }

    public async Task OpenRoom(string id)
    {
        if (_moduleData.Rooms.GetValueOrDefault(id) is not { Count: > 0 } widgets)
        {
            return;
        }

        var room = await OpenScreen<GBStadiums>(id);
        var matches = widgets.ToLookup(widget => widget.Type != "locked_feature");
        var cards = (await LoadWidgets(room.Fields, matches[true])).OfType<LobbyLeagueWidgetPractice>().ToList();
        foreach (var card in cards)
        {
            card.SetFieldAsset(card.World.Views.Create("field_ground"));
            card.SetDisplayName(card.WidgetFieldName ?? string.Empty);
            card.ListenToSelectionChange(room);
        }

        var selected = new BetChoice(_moduleData).Selected.Cta is [{ Signiature: var signature }, ..] ? signature : null;
        room.Select(cards.Find(card => selected is not null && card.WidgetFieldSignature == selected)?.WidgetID);
        await LoadWidgets(room.Features, matches[false]);
    }

    public void Initialize(FlexWidget widget)
    {
        switch (widget)
        {
            case IncentivizedLinkWidget reward:
                reward.SetButton(signature => EarnByProfile(signature).Forget());
                break;
            case LobbyExternalLinkWidget page:
                page.SetButton(_client.Settings.Host.OpenUrl);
                break;
            case PlayroomWidget room:
                room.SetMaxMultiplier(room.Data?.GetFieldData<int>("LeagueMultiplier_GO") ?? 1);
                room.SetButton(id => OpenRoom(id).Forget());
                break;
            case LobbyLeagueWidgetPractice match:
                match.SetButton((_, signature, _, _) => _lobby.Play(signature));
                break;
        }
    }

    public void OnPlayerIdentityCreated(PlayerIdentityCreatedData data)
    {
        if (_root.IsAlive())
        {
            // That was what it asked for.
            _root.Cards.GetWidgets.OfType<IncentivizedLinkWidget>().FirstOrDefault()?.Press();
        }
    }

    /// <summary>A name comes first.</summary>
    private Task EarnByProfile(string signature) => _identity.IdentityIsSetup
        ? _rewards.ClaimRewards(new RewardsClaimSettings(signature) { RewardOrigin = "profile", AutoClaim = true })
        : _identity.OpenPlayerIdentityPopup(showCoach: true);
}
