using Client.Core;
using Client.Features.Athletes;
using Client.Features.Ballers.Views;
using Client.Features.Missions.Leagues;

namespace Client.Features.Ballers;

/// <summary>What there is to wear for an athlete, as their screen shows it.</summary>
internal sealed class SkinSlots(BaseClient client)
{
    private readonly AthletesProviderData _athleteData = client.GetRecord<AthletesProviderData>();
    private readonly ILeaguesModule _leagues = client.Modules.Get<ILeaguesModule>();

    public IReadOnlyList<SkinSlotViewData> Of(BallerScreenData baller) =>
        baller.Skins?.ConvertAll(slot => Describe(baller, baller.Athlete.AthleteMetaData!.CatalogData!, slot)) ?? [];

    /// <summary>What the athlete says in a skin, or without one.</summary>
    public string TaglineIn(string lookId) => _athleteData.AthletesCatalog.GetAthleteTagline(lookId);

    private SkinSlotViewData Describe(BallerScreenData baller, CatalogAthleteData athlete, SkinSlotData slot)
    {
        var (skinId, price, rank) = slot.SkinData;
        var lookId = skinId ?? athlete.TemplateId;
        return new SkinSlotViewData(
            slot.State,
            lookId,
            athlete.NameIn(skinId),
            _athleteData.AthletesCatalog.GetPortrait(lookId),
            _athleteData.AthletesCatalog.GetAlignment(lookId, ScreensWithAthletes.BallerSkinSlot),
            athlete.GetSkin(skinId ?? string.Empty)?.Rarity ?? athlete.Rarity,
            athlete.TemplateId,
            rank,
            baller.Type == BallerScreenType.Owned)
        {
            Cost = price,
            CurrentRank = _leagues.LeaguesRank,
        };
    }
}
