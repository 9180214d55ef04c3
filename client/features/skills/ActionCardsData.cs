using Client.Core.Records;
using Newtonsoft.Json.Linq;
using Scene.Assets;

namespace Client.Features.Skills;

public sealed class ActionCardsData : BaseDataRecord
{
    /// <summary>The table that also tells server and engine what the skills do.</summary>
    public const string CardDataAssetName = "ActionCardsData";

    public ActionCardsDataSO? CardsData { get; set; }

    public override string GetJSONName() => "action_cards";
}

/// <summary>What players read on the cards.</summary>
public sealed class ActionCardsDataSO : IAsset<ActionCardsDataSO>
{
    // Cards differ in paint, icon and name, and seldom in more.
    private const string UsualPreview = "skill_card";

    private ActionCardsDataSO(JObject table) => ListOfSpecialSkillsCards =
    [
        .. table["skills"]!.Select(skill => new SpecialSkillCardData(
            (string)skill["name"]!,
            (string)skill["id"]!,
            (string?)skill["preview"] ?? UsualPreview,
            ((string)skill["id"]!).Replace(':', '-'),
            (string)skill["description"]!)),
    ];

    public static string Folder => "game";

    public static string Extension => ".json";

    public IReadOnlyList<SpecialSkillCardData> ListOfSpecialSkillsCards { get; }

    public static ActionCardsDataSO Read(AssetFile file) => new(file.ReadJson<JObject>());
}

/// <param name="Label">The skill's name.</param>
/// <param name="ActionLabelFromServer">By this name the catalogue of skills refers to the card.</param>
/// <param name="PreivewAssetName">The view that shows it.</param>
/// <param name="Icon">The picture in its middle.</param>
/// <param name="Description">One sentence about what the skill does in a match.</param>
public sealed record SpecialSkillCardData(string Label, string ActionLabelFromServer, string PreivewAssetName, string Icon, string Description);
