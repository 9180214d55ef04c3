using Client.Core;
using Client.Features.Lobby.Identity;
using Client.Features.Missions.Leagues;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;
using Scene.Objects;

namespace Client.Features.Lobby;

/// <summary>What the server puts beside the athlete in the lobby, and into the rooms to which that leads.</summary>
internal sealed class LobbyCards : ClientPart
{
    [Neighbour] private readonly IFlexibleFrameService _frames = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IPlayerIdentityModule _identity = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;
    private readonly Func<IFlexPlaceholder, IEnumerable<ServerWidgetData>, Task<IReadOnlyList<FlexWidget>>> _load;
    private readonly Func<string, Task<GBStadiums>> _openRoom;
    private readonly Func<Task> _refresh;
    private readonly LobbyData _data;
    private readonly LeaguesData _leagues;
    private GBLobbyRoot? _root;

    /// <param name="client">The root object.</param>
    /// <param name="load">Puts widgets into a list.</param>
    /// <param name="openRoom">Opens a room by its name.</param>
    /// <param name="refresh">Asks the server what the lobby shows now.</param>
    public LobbyCards(
        BaseClient client,
        Func<IFlexPlaceholder, IEnumerable<ServerWidgetData>, Task<IReadOnlyList<FlexWidget>>> load,
        Func<string, Task<GBStadiums>> openRoom,
        Func<Task> refresh)
        : base(client)
    {
        (_load, _openRoom, _refresh) = (load, openRoom, refresh);
        (_data, _leagues) = (client.GetRecord<LobbyData>(), client.GetRecord<LeaguesData>());
        IFlexWidgetMapper[] cards =
        [
            new LeagueLobbyMapper(client.Time),
            IncentivizedActionMapper.Instance,
            LobbyExternalLinkMapper.Instance,
            PlayroomMapper.Instance,
            LobbyLeaguePracticeWidgetMapper.Instance,
            LobbyFieldWidgetMapper.Instance,
            UnlockedFeatureWidgetMapper.Instance,
        ];
        Array.ForEach(cards, _frames.RegisterMapper);
    }

    /// <summary>Cards that are always there take the server's news; the others are made anew.</summary>
    public async Task ShowCards(GBLobbyRoot root)
    {
        _root = root;
        var cards = _data.Cards;
        foreach (var league in root.Cards.GetWidgets.OfType<LobbyLeaguesWidget>())
        {
            league.LeagueNames = [.. _leagues.LeagueNames.Select(LeaguesData.Shorten)];
        }

        var list = root.CreateCardList();
        await _load(list, cards.Where(card => _frames.Map(card) is not { } data || !root.Cards.TryPopulate(data)));
        if (root.IsAlive() && cards == _data.Cards)
        {
            root.ShowCards(list);
        }
        else if (list.IsAlive())
        {
            // The server has told news meanwhile.
            list.SceneObject.Destroy();
            await ShowCards(root);
        }
    }

    /// <summary>Shows what the server has put into a room, if there is one.</summary>
    public async Task OpenRoom(string id)
    {
        if (_data.Rooms.GetValueOrDefault(id) is not { Count: > 0 } widgets)
        {
            return;
        }

        var room = await _openRoom(id);
        var matches = widgets.ToLookup(widget => widget.Type != "locked_feature");
        var cards = (await _load(room.Fields, matches[true])).OfType<LobbyLeagueWidgetPractice>().ToList();
        foreach (var card in cards)
        {
            card.SetFieldAsset(card.World.Views.Create("field_ground"));
            card.SetDisplayName(card.WidgetFieldName ?? string.Empty);
            card.ListenToSelectionChange(room);
        }

        var selected = new BetChoice(_data).Selected.Cta is [{ Signiature: var signature }, ..] ? signature : null;
        room.Select(cards.Find(card => selected is not null && card.WidgetFieldSignature == selected)?.WidgetID);
        await _load(room.Features, matches[false]);
    }

    public void Initialize(FlexWidget widget)
    {
        switch (widget)
        {
            case IncentivizedLinkWidget reward:
                reward.SetButton(signature => EarnByProfile(reward, signature).Forget());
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

    public void OnPlayerIdentityCreated()
    {
        if (_root.IsAlive())
        {
            // That was what it asked for.
            _root.Cards.GetWidgets.OfType<IncentivizedLinkWidget>().FirstOrDefault()?.Press();
        }
    }

    /// <summary>A name comes first.</summary>
    private async Task EarnByProfile(IncentivizedLinkWidget card, string signature)
    {
        if (!_identity.IdentityIsSetup)
        {
            await _identity.OpenPlayerIdentityPopup(showCoach: true);
            return;
        }

        var isClaimed = await _rewards.ClaimRewards(new RewardsClaimSettings(signature)
        {
            RewardOrigin = "profile",
            OnComplete = () => _refresh().Forget(),
        });
        if (isClaimed && card.IsAlive())
        {
            // At once: the lobby may get no news.
            card.SceneObject.Destroy();
        }
    }
}
