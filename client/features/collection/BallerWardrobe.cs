using Client.Core;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Rewards;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens;
using Scene.Objects;

namespace Client.Features.Collection;

/// <summary>The clothes of the athlete on the screen: what they wear, what they try on, and what is bought for them.</summary>
internal sealed class BallerWardrobe(BaseClient client, BallerScreenModule screen)
{
    private readonly AthletesProviderData _athleteData = client.GetRecord<AthletesProviderData>();
    private readonly IAthleteUIRendererModule _renderer = client.Modules.Get<IAthleteUIRendererModule>();
    private readonly IGemPurchaseModule _purchases = client.Modules.Get<IGemPurchaseModule>();
    private readonly IRewardsModule _rewards = client.Modules.Get<IRewardsModule>();
    private readonly IServerModule _server = client.Modules.Get<IServerModule>();
    private readonly OneAtATime _offering = new();
    private GBSkinSelectionView? _skins;
    private GBSkinOfferPopup? _offer;

    private bool IsOwned => screen.Baller.Type == BallerScreenType.Owned;

    /// <summary>None for the athlete's own look.</summary>
    public string? WornSkinId => screen.Baller.Skins?.Find(slot => slot.State == SkinState.Equipped)?.SkinData.Id;

    /// <summary>None when no offer is open.</summary>
    public string? OfferedSkinId => _offer.IsOpen() ? _offer.SkinId : null;

    /// <summary>What the athlete says in a skin, or without one.</summary>
    public string TaglineIn(string? skinId) => _athleteData.AthletesCatalog.GetAthleteTagline(skinId ?? screen.Athlete.TemplateId);

    public async Task ShowSkinSelection()
    {
        // The button beside it takes it away as well.
        if (_skins.IsOpen())
        {
            _skins.Close();
            return;
        }

        _skins = await screen.Open<GBSkinSelectionView>("baller_skins");
        screen.Populate();
    }

    public void TryOn(SkinSlotData? slot)
    {
        var skinId = slot is null ? WornSkinId : slot.SkinData.Id;
        screen.Broadcaster.Broadcast(new TryOnLookEvent(skinId ?? screen.Athlete.TemplateId, TaglineIn(skinId)));
    }

    public async Task ShowWayToBaller()
    {
        if (_skins.IsAlive() && !IsOwned)
        {
            _skins.Close();
            await _skins.Closed;
            screen.Broadcaster.Broadcast(new BallerWantedEvent());
        }
    }

    /// <summary>One at a time: a slot gives way under the finger first, and until then it and the others can be pressed again.</summary>
    public Task ShowSkinOfferPopup(SkinSlotData slot) => _offering.Run(async () =>
    {
        if (OfferedSkinId is null && slot.SkinData.Id is { } id && screen.Athlete.GetSkin(id) is { } skin)
        {
            _offer = await screen.Open<GBSkinOfferPopup>("skin_offer");
            _offer.Populate(slot, screen.Athlete, IsOwned, skin, TaglineIn(id));
            StandBehind(_offer, screen.Athlete.TemplateId).Forget();
        }
    });

    public async Task PurchaseSkin(SkinSlotData slot)
    {
        var isTold = false;
        var isBought = await screen.Change(
            async () => isTold = !await _purchases.Pay(slot.SkinData.GemPrice, slot.Unlock?.Cta, NotEnoughGemsPopupType.Popup),
            () => isTold || FindSlot(slot.SkinData.Id)?.State is SkinState.Owned or SkinState.Equipped);
        if (isBought && !isTold)
        {
            // Whoever dresses somebody may want them in the team.
            screen.OfferPlaceInTeam();
            await _rewards.ShowSkinClaim(slot.SkinData.Id!, screen.Athlete.TemplateId);
        }
    }

    public async Task EquipSkin(SkinSlotData slot)
    {
        if (slot.Equip?.Cta is [{ Signiature: var signature }, ..])
        {
            await screen.Change(
                () => _server.Send(new ServerRequest(new EquipAthleteSkinPayloadData(signature))),
                () => FindSlot(slot.SkinData.Id)?.State == SkinState.Equipped);
        }
    }

    public SkinSlotData? FindSlot(string? skinId) => screen.Baller.Skins?.Find(slot => slot.SkinData.Id == skinId);

    /// <summary>Whoever looks at an offer is not to look at the athlete behind it.</summary>
    private async Task StandBehind(GBSkinOfferPopup offer, string templateId)
    {
        _renderer.SetAnimatorPaused(templateId, enabled: true);
        await offer.Closed;
        _renderer.SetAnimatorPaused(templateId, enabled: false);
        if (!IsOwned && _skins.IsAlive())
        {
            // There the way to the athlete waits, who comes first.
            _skins.Close();
        }
    }
}
