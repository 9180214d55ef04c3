using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Missions.Leagues;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Ballers;

/// <summary>Reads the athletes of the collection. One whom the catalogue does not know leaves an empty place.</summary>
public sealed class CollectionBallerWidgetMapper(
    IAthletesProviderModule athletes,
    BallersCollectionRarityColorsSO rarityColors,
    ILeaguesModule leagues,
    IBallersCollectionModuleInternal collection) : IFlexWidgetMapper
{
    public const string BallerStateId = "BallerState";
    public const string AthleteTemplateId = "AthleteAssetName";
    public const string AthleteRarityId = "AthleteRarity";
    public const string AthleteNameId = "AthleteName";
    public const string AthleteRoleId = "AthleteRole";
    public const string AthleteLevelId = "AthleteLevel";
    public const string TokensProgressTextId = "TokensProgressText";
    public const string MustShowUnlockAtRankId = "MustShowUnlockAtRank";
    public const string IsPurchasableWithGemsId = "IsPurchasableWithGems";
    public const string GemsCostId = "GemsCost";
    public const string GemPurchaseSignatureId = "GemPurchaseSignature";

    public bool CanMap(string? widgetType) => widgetType is "owned_athlete" or "athlete_unlock_progress" or "locked_athlete";

    public WidgetData? Map(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<MappedPayload>()!;
        var widget = new WidgetData { Type = payload.Type, Asset = serverData.Asset ?? string.Empty };
        widget.AddField(BallerStateId, payload.Type);
        if (athletes.GetAthleteDataByTemplateId(payload.Athlete.TemplateId) is not { CatalogData: { } catalogued } athlete)
        {
            return widget;
        }

        widget.AddField(AthleteTemplateId, catalogued.TemplateId);
        widget.AddField(AthleteRarityId, (int)catalogued.Rarity);
        widget.AddField("ColoredRarityText", rarityColors.GetRarityColors(catalogued.Rarity).ColoredName);
        widget.AddField(AthleteNameId, catalogued.NameIn(athlete.SkinId));
        widget.AddField(AthleteRoleId, catalogued.Role);
        widget.AddField(AthleteLevelId, athlete.Level);
        widget.AddField("HasUpgrades", payload.IsUpgradeAvailable || payload.IsSkillAvailable);
        if (payload.TokenProgress is { } tokens)
        {
            widget.AddField("CurrentTokensAmount", tokens.Current);
            widget.AddField("TargetTokensAmount", tokens.Target);
            widget.AddField("TokensSliderValue", tokens.Share);
            widget.AddField(TokensProgressTextId, $"{tokens.Current} / {tokens.Target}");
        }

        widget.AddField("UnlockRank", payload.UnlockRank);
        widget.AddField(MustShowUnlockAtRankId, leagues.LeaguesRank < payload.UnlockRank);
        var signature = collection.HasEnoughGems(payload.UnlockPrice) ? payload.Cta?.FirstOrDefault()?.Signiature : null;
        widget.AddField(IsPurchasableWithGemsId, signature is not null);
        widget.AddField(GemsCostId, $"{payload.UnlockPrice:N0}");
        if (signature is not null)
        {
            widget.AddField(GemPurchaseSignatureId, signature);
        }

        return widget;
    }

    /// <param name="Type">Whether the player has them, is about to, or not yet.</param>
    /// <param name="Athlete">Who it is.</param>
    /// <param name="IsNew">Whether the player has not looked at them yet.</param>
    /// <param name="IsUpgradeAvailable">Whether there are stars enough for the next level.</param>
    /// <param name="IsSkillAvailable">Whether there are cards enough for a skill.</param>
    /// <param name="UnlockRank">From which rank on they can be had.</param>
    /// <param name="TokenProgress">How near the athlete who joins next is.</param>
    /// <param name="UnlockPrice">In gems.</param>
    /// <param name="Cta">Buys them.</param>
    private sealed record MappedPayload(
        string Type,
        Athlete Athlete,
        bool IsNew,
        bool IsUpgradeAvailable,
        bool IsSkillAvailable,
        int UnlockRank,
        TokenProgress? TokenProgress,
        int UnlockPrice,
        List<CallToAction>? Cta);
}

/// <summary>Reads the tokens that wait for the next athlete.</summary>
public sealed class BallersCollectionLeftoverWidgetMapper : IFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "leftover_athlete_tokens";

    public WidgetData? Map(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<MappedPayload>()!;
        var widget = new WidgetData { Type = payload.Type, Asset = serverData.Asset ?? string.Empty };
        widget.AddField(CollectionBallerWidgetMapper.BallerStateId, payload.Type);
        widget.AddField("LeftoverTokensAmount", $"{payload.TokensBalance.Amount}");
        return widget;
    }

    private sealed record MappedPayload(string Type, Lobby.Currency TokensBalance);
}
