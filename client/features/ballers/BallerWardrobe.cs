using Client.Core;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Ballers.Views;
using Client.Features.Missions.Leagues;
using Client.Features.Rewards;
using Client.Server;
using Client.Server.Payloads;

namespace Client.Features.Ballers;

/// <summary>The clothes of the athlete on the screen: what there is, and how it is offered, bought and put on.</summary>
internal sealed class BallerWardrobe(BaseClient client, BallerScreenControl screen, GemPurchases gems)
{
    private readonly BallersCollectionDataRecord _data = client.GetRecord<BallersCollectionDataRecord>();
    private readonly AthletesProviderData _athleteData = client.GetRecord<AthletesProviderData>();
    private readonly IAthleteUIRendererModule _renderer = client.Modules.Get<IAthleteUIRendererModule>();
    private readonly ILeaguesModule _leagues = client.Modules.Get<ILeaguesModule>();
    private readonly IRewardsModule _rewards = client.Modules.Get<IRewardsModule>();
    private readonly IServerModule _server = client.Modules.Get<IServerModule>();
    private readonly OneAtATime _offering = new();

    public IReadOnlyList<SkinSlotViewData> Skins => screen.Baller.Skins?.ConvertAll(Describe) ?? [];

    /// <summary>What the athlete says in a skin, or without one.</summary>
    public string TaglineIn(string lookId) => _athleteData.AthletesCatalog.GetAthleteTagline(lookId);

    /// <summary>One at a time: a slot gives way under the finger first, and until then it and the others can be pressed again.</summary>
    public Task ShowSkinOfferPopup(string skinId, string templateId, bool athleteIsOwned) => _offering.Run(async () =>
    {
        if (FindSlot(screen.Baller, skinId) is not { } slot || screen.Athlete.GetSkin(skinId) is not { } skin)
        {
            return;
        }

        if (_data.OpenedSkinOfferSkinId is null)
        {
            await screen.Open<GBSkinOfferPopup>("skin_offer");
            _data.OpenedSkinOfferSkinId = skinId;

            // Whoever looks at an offer is not to look at the athlete behind it.
            _renderer.SetAnimatorPaused(templateId, enabled: true);
        }

        screen.Broadcaster.Broadcast(new ShowSkinOfferPopupEvent(
            skinId,
            skin.Name,
            screen.Athlete.BallerName,
            skin.Rarity,
            TaglineIn(skinId),
            slot.State,
            slot.Unlock?.Cta.FirstOrDefault()?.Signiature,
            athleteIsOwned,
            slot.SkinData.GemPrice,
            gems.OwnedGems,
            slot.SkinData.UnlockAtRank));
    });

    public void CloseSkinPopup(bool athleteOwned)
    {
        _renderer.SetAnimatorPaused(screen.Baller.Athlete.TemplateId, enabled: false);
        _data.OpenedSkinOfferSkinId = null;
        screen.Broadcaster.Broadcast(new CloseSkinOfferEvent(athleteOwned));
    }

    public async Task PurchaseSkin(string skinId)
    {
        var templateId = screen.Baller.Athlete.TemplateId;
        if (FindSlot(screen.Baller, skinId) is not { } slot)
        {
            return;
        }

        var isTold = false;
        var isBought = await screen.Change(
            templateId,
            async () => isTold = !await gems.Pay(
                slot.Unlock?.Cta.FirstOrDefault()?.Signiature, slot.SkinData.GemPrice, NotEnoughGemsPopupType.Popup),
            baller => isTold || FindSlot(baller, skinId)?.State is SkinState.Owned or SkinState.Equipped);
        if (isBought && !isTold)
        {
            screen.Broadcaster.Broadcast(new HideSkinOfferPopupEvent());

            // Whoever dresses somebody may want them in the team.
            await screen.OfferPlaceInTeam();
            await _rewards.ShowSkinClaim(skinId, templateId);
        }
    }

    public async Task EquipSkin(string skinId, string templateId, string name)
    {
        // It may have been won in a room from which the athlete is not to be seen.
        var baller = screen.IsShown(templateId) ? screen.Baller : await screen.FetchBaller(templateId);
        var isWorn = baller is not null && FindSlot(baller, skinId)?.Equip?.Cta is [{ Signiature: var signature }, ..]
            && await screen.Change(
                templateId,
                () => _server.Send(new ServerRequest(new EquipAthleteSkinPayloadData(signature))),
                changed => FindSlot(changed, skinId)?.State == SkinState.Equipped);
        if (isWorn && screen.IsShown(templateId))
        {
            screen.Broadcaster.Broadcast(new SkinEquippedEvent(skinId, name, TaglineIn(skinId)));
        }
    }

    /// <param name="baller">Whose slots they are.</param>
    /// <param name="lookId">A skin, or the athlete for the own look, which has none.</param>
    private static SkinSlotData? FindSlot(BallerScreenData baller, string lookId) =>
        baller.Skins?.Find(slot => (slot.SkinData.Id ?? baller.Athlete.TemplateId) == lookId);

    private SkinSlotViewData Describe(SkinSlotData slot)
    {
        var (athlete, (skinId, price, rank)) = (screen.Athlete, slot.SkinData);
        return new SkinSlotViewData(
            slot.State,
            skinId ?? athlete.TemplateId,
            athlete.NameIn(skinId),
            TaglineIn(skinId ?? athlete.TemplateId),
            athlete.GetSkin(skinId ?? string.Empty)?.Rarity ?? athlete.Rarity,
            athlete.TemplateId,
            rank,
            screen.Baller.Type == BallerScreenType.Owned)
        {
            Cost = price,
            CurrentRank = _leagues.LeaguesRank,
        };
    }
}
