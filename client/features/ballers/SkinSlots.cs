using Client.Core;
using Client.Features.Athletes;
using Client.Features.Ballers.Views;
using Client.Features.Missions.Leagues;

namespace Client.Features.Ballers;

/// <summary>What there is to wear for an athlete, as their screen shows it.</summary>
internal sealed class SkinSlots(BaseClient client) : ClientPart(client)
{
    private readonly AthletesProviderData _athleteData = client.GetRecord<AthletesProviderData>();
    [Neighbour] private readonly ILeaguesModule _leagues = null!;

    public IReadOnlyList<SkinSlotViewData> Of(BallerScreenData baller) =>
        baller.Skins?.ConvertAll(slot => Describe(baller, baller.Athlete.AthleteMetaData!.CatalogData!, slot)) ?? [];

    /// <summary>What the athlete says in a skin, or without one.</summary>
    public string TaglineIn(string lookId) => _athleteData.AthletesCatalog.GetAthleteTagline(lookId);

    private SkinSlotViewData Describe(BallerScreenData baller, CatalogAthleteData athlete, SkinSlotData slot)
    {
        var (skinId, price, rank) = slot.SkinData;
        var lookId = skinId ?? athlete.TemplateId;
        var view = new SkinSlotViewData(
            slot.State,
            lookId,
            athlete.NameIn(skinId),
            _athleteData.AthletesCatalog.GetPortrait(lookId),
            _athleteData.AthletesCatalog.GetAlignment(lookId, ScreensWithAthletes.BallerSkinSlot),
            athlete.GetSkin(skinId ?? string.Empty)?.Rarity ?? athlete.Rarity,
            athlete.TemplateId,
            RequiredRank: skinId is null ? rank : 0,
            baller.Type == BallerScreenType.Owned);
        return skinId is null ? view : slot.State switch
        {
            SkinState.Locked => view with { RequiredRank = rank, CurrentRank = _leagues.LeaguesRank },
            SkinState.Purchasable => view with { Cost = price },
            SkinState.AthleteLocked => view with { Cost = price, RequiredRank = rank, CurrentRank = _leagues.LeaguesRank },
            _ => view,
        };
    }
}
