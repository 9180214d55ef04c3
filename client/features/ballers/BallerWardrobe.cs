using Client.Core;
using Client.Features.Athletes;
using Client.Features.Ballers.Flows;
using Client.Features.Ballers.Views;
using Client.Features.Rewards;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens.Errors;
using Client.Ui.Screens.Loading;

namespace Client.Features.Ballers;

/// <summary>The clothes of the athlete on the screen: how they are offered, bought and put on.</summary>
internal sealed class BallerWardrobe(
    BaseClient client, BallersCollectionModule collection, BallerScreenControl screen, GemPurchases gems) : ClientPart(client)
{
    private readonly BallersCollectionDataRecord _data = client.GetRecord<BallersCollectionDataRecord>();
    private readonly AthletesProviderData _athleteData = client.GetRecord<AthletesProviderData>();
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    private int _changes;

    public void ShowSkinOfferPopup(string skinId, bool athleteIsOwned)
    {
        var athlete = screen.Baller.Athlete.AthleteMetaData!.CatalogData!;
        if (FindSlot(screen.Baller, skinId) is not { } slot || athlete.GetSkin(skinId) is not { } skin)
        {
            return;
        }

        // A moving athlete behind the offer would draw the eyes away from it.
        _data.OpenedSkinOfferSkinId = skinId;
        _renderer.SetAnimatorPaused(screen.Baller.Athlete.TemplateId, enabled: true);
        collection.Broadcaster.Broadcast(new ShowSkinOfferPopupEvent(
            skinId,
            skin.Name,
            skin.Rarity,
            _athleteData.AthletesCatalog.GetAthleteTagline(skinId),
            _athleteData.AthletesCatalog.GetIcon(skinId),
            slot.State,
            slot.Unlock?.Cta?.FirstOrDefault()?.Signiature,
            athleteIsOwned,
            slot.SkinData.GemPrice,
            gems.OwnedGems,
            slot.SkinData.UnlockAtRank));
    }

    public void CloseSkinPopup(bool athleteOwned)
    {
        _renderer.SetAnimatorPaused(screen.Baller.Athlete.TemplateId, enabled: false);
        _data.OpenedSkinOfferSkinId = null;
        collection.Broadcaster.Broadcast(new CloseSkinOfferEvent(athleteOwned));
    }

    public async Task PurchaseSkin(string skinId)
    {
        var templateId = screen.Baller.Athlete.TemplateId;
        if (await _loading.During("purchase_skin", ShowLoadingScreenEvent.Unknown, () => Buy(skinId, templateId)))
        {
            await gems.ShowAnew(BallerScreenOpeningSource.BallerScreen, templateId, _data.BackButtonFlow);
        }
    }

    /// <summary>It is worn at once. The server hears of it then.</summary>
    public async Task EquipSkin(string skinId, string templateId, string name)
    {
        // What has just been bought can be put on as soon as the server has told how.
        await gems.Renewal;

        // What was won in another room, the athlete's screen does not know yet.
        var known = screen.IsShown(templateId) ? OfferToWear(screen.Baller) : null;
        if ((known ?? OfferToWear(await screen.FetchBaller(templateId))) is not { } signature)
        {
            return;
        }

        var change = ++_changes;
        Wear(skinId, templateId, name);
        var response = await _server.Send(new ServerRequest(new EquipAthleteSkinPayloadData(signature)));
        if (!response.IsSuccess && change == _changes)
        {
            // They wear what the server knows of.
            await _athletes.UpdateOwnedAthletes();
            var athlete = _athletes.GetAthleteDataByTemplateId(templateId)!;
            var worn = athlete.SkinId is { Length: > 0 } skin ? skin : templateId;
            Wear(worn, templateId, athlete.CatalogData!.NameIn(worn));
            _errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong).Forget();
        }

        string? OfferToWear(BallerScreenData? baller) =>
            baller is null ? null : FindSlot(baller, skinId)?.Equip?.Cta?.FirstOrDefault()?.Signiature;
    }

    private void Wear(string skinId, string templateId, string name)
    {
        if (_athletes.GetAthleteDataByTemplateId(templateId) is { CatalogData: { } catalogued } athlete)
        {
            athlete.SkinId = catalogued.SkinId = skinId;
        }

        if (screen.IsShown(templateId))
        {
            collection.Broadcaster.Broadcast(new SkinEquippedEvent(skinId, name, _athleteData.AthletesCatalog.GetAthleteTagline(skinId)));
            _renderer.RequestRenderedAthleteByTemplateId(templateId, _data.BallerRootInstanceId, ScreensWithAthletes.BallerPage).Forget();
        }
    }

    /// <returns>False when the player has got nothing, and knows why.</returns>
    private async Task<bool> Buy(string skinId, string templateId)
    {
        if (FindSlot(screen.Baller, skinId) is not { } slot)
        {
            return false;
        }

        var (isBought, offers) = await gems.Pay(slot.Unlock?.Cta?.FirstOrDefault()?.Signiature);
        if (!isBought && !IsOwned(await screen.FetchBaller(templateId)))
        {
            if (await gems.TryOfferMore(offers, templateId, _ => slot.SkinData.GemPrice, NotEnoughGemsPopupType.Popup))
            {
                // The offer behind it was made for the old balance.
                ShowSkinOfferPopup(skinId, athleteIsOwned: true);
            }
            else
            {
                _errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong).Forget();
            }

            return false;
        }

        _data.ClaimBallerTcs = new TaskCompletionSource();
        if (!await _rewards.ShowSkinClaim(skinId, templateId))
        {
            _data.ClaimBallerTcs.SetResult();
        }

        return true;

        bool IsOwned(BallerScreenData? baller) =>
            baller is not null && FindSlot(baller, skinId)?.State is SkinState.Owned or SkinState.Equipped;
    }

    /// <param name="baller">Whose slots they are.</param>
    /// <param name="lookId">A skin, or the athlete for the own look, which has none.</param>
    private static SkinSlotData? FindSlot(BallerScreenData baller, string lookId) =>
        baller.Skins?.Find(slot => (slot.SkinData.Id ?? baller.Athlete.TemplateId) == lookId);
}
