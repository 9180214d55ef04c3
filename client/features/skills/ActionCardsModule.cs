using Client.Core;
using Scene.Objects;

namespace Client.Features.Skills;

[RegisteredAs<IActionCardsModule>]
public sealed class ActionCardsModule(BaseClient client) : BaseModule<ActionCardsData>(client), IActionCardsModule, IActionCardsModuleInternal
{
    [Neighbour] private readonly ISkillsDataProvider _skills = null!;

    public async Task<ActionCardPreview?> GetPreviewCard(string actionId, SceneObject? parent)
    {
        if (GetCardData(actionId) is not { } card
            || _skills.GetAllSkillData().FirstOrDefault(skill => skill.Asset == actionId) is not { } skill)
        {
            return null;
        }

        var preview = await _assetService.InstantiateAsset<ActionCardPreview>(card.PreivewAssetName, parent);
        preview.SetInfo(skill.Rarity, card.Label, card.Icon);
        return preview;
    }

    public SpecialSkillCardData? GetCardData(string actionId) =>
        _moduleData.CardsData?.ListOfSpecialSkillsCards.FirstOrDefault(card => card.ActionLabelFromServer == actionId);

    public SpecialSkillCardData? GetCardDataBySkillId(string skillId) =>
        _skills.GetSkillData(skillId) is { } skill ? GetCardData(skill.Asset) : null;

    protected override async Task OnGameLoadedAndInitialised() =>
        _moduleData.CardsData = await _assetService.LoadAsset<ActionCardsDataSO>(ActionCardsData.CardDataAssetName);
}
