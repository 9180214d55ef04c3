using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Missions.Leagues;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Ballers;

/// <summary>Reads the athletes of the collection. Somebody unknown to the client is left out.</summary>
public sealed class CollectionBallerWidgetMapper(
    IAthletesProviderModule athletes,
    BallersCollectionRarityColorsSO rarityColors,
    ILeaguesModule leagues,
    IBallersCollectionModuleInternal collection) : IFlexWidgetMapper
{
    public const string BallerStateId = "BallerState";
    public const string AthleteTemplateId = "AthleteAssetName";
    public const string AthleteRarityId = "AthleteRarity";
    public const string ColoredRarityTextId = "ColoredRarityText";
    public const string AthleteNameId = "AthleteName";
    public const string AthleteRoleId = "AthleteRole";
    public const string AthleteLevelId = "AthleteLevel";
    public const string HasUpgradesId = "HasUpgrades";
    public const string TokensSliderValueId = "TokensSliderValue";
    public const string TokensProgressTextId = "TokensProgressText";
    public const string UnlockRankId = "UnlockRank";
    public const string MustShowUnlockAtRankId = "MustShowUnlockAtRank";
    public const string IsPurchasableWithGemsId = "IsPurchasableWithGems";
    public const string GemsCostId = "GemsCost";

    public bool CanMap(string? widgetType) => widgetType is "owned_athlete" or "athlete_unlock_progress" or "locked_athlete";

    public WidgetData? Map(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<MappedPayload>()!;
        if (athletes.GetAthleteDataByTemplateId(payload.Athlete.TemplateId) is not { CatalogData: { } catalogued } athlete)
        {
            return null;
        }

        var widget = new TypedWidgetData<MappedPayload>
        {
            Type = payload.Type,
            Asset = serverData.Asset ?? string.Empty,
            MappedPayload = payload,
        };
        widget.AddField(BallerStateId, payload.Type);
        widget.AddField(AthleteTemplateId, catalogued.TemplateId);
        widget.AddField(AthleteRarityId, catalogued.Rarity);
        widget.AddField(ColoredRarityTextId, rarityColors.GetRarityColors(catalogued.Rarity).ColoredName);
        widget.AddField(AthleteNameId, catalogued.NameIn(athlete.SkinId));
        widget.AddField(AthleteRoleId, catalogued.Role);
        widget.AddField(AthleteLevelId, athlete.Level);
        widget.AddField(HasUpgradesId, payload.IsUpgradeAvailable || payload.IsSkillAvailable);
        widget.AddField("IsNew", payload.IsNew);
        widget.AddField("IsInLineup", athlete.IsInLineup);
        if (payload.TokenProgress is { } tokens)
        {
            widget.AddField(TokensSliderValueId, tokens.Share);
            widget.AddField(TokensProgressTextId, $"{tokens.Current} / {tokens.Target}");
        }

        widget.AddField(UnlockRankId, payload.UnlockRank);
        widget.AddField(MustShowUnlockAtRankId, leagues.LeaguesRank < payload.UnlockRank);
        widget.AddField(IsPurchasableWithGemsId, payload.Cta is { Count: > 0 } && collection.HasEnoughGems(payload.UnlockPrice));
        widget.AddField(GemsCostId, $"{payload.UnlockPrice:N0}");
        return widget;
    }

    /// <param name="Type">Whether the player has them, is about to, or not yet.</param>
    /// <param name="Athlete">Who it is.</param>
    /// <param name="IsNew">Whether the player has not looked at them yet.</param>
    /// <param name="IsUpgradeAvailable">Whether there are stars enough for the next level.</param>
    /// <param name="IsSkillAvailable">Whether there are cards enough for a skill.</param>
    /// <param name="UnlockRank">From which rank on they can be had.</param>
    /// <param name="TokenProgress">How near they are, for whoever joins next.</param>
    /// <param name="UnlockPrice">In gems.</param>
    /// <param name="Cta">Buys them.</param>
    public sealed record MappedPayload(
        string Type,
        ScreenAthlete Athlete,
        bool IsNew,
        bool IsUpgradeAvailable,
        bool IsSkillAvailable,
        int UnlockRank,
        TokenProgress? TokenProgress,
        int UnlockPrice,
        List<CallToAction>? Cta);
}

/// <summary>Reads the tokens that wait for whoever comes next. Without any there is nothing to show.</summary>
public sealed class BallersCollectionLeftoverWidgetMapper : IFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "leftover_athlete_tokens";

    public WidgetData? Map(ServerWidgetData serverData)
    {
        if (serverData.Payload.Read<MappedPayload>() is not { TokensBalance.Amount: > 0 and var amount } payload)
        {
            return null;
        }

        var widget = new WidgetData { Type = payload.Type, Asset = serverData.Asset ?? string.Empty };
        widget.AddField(CollectionBallerWidgetMapper.BallerStateId, payload.Type);
        widget.AddField("LeftoverTokensAmount", $"{amount:N0}");
        return widget;
    }

    private sealed record MappedPayload(string Type, Lobby.Currency? TokensBalance);
}
