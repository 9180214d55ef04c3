using Client.Features.Athletes;
using Client.Features.Ballers.Views;
using Client.Features.Skills;
using Scene.Rendering;

namespace Client.Features.Ballers;

public sealed record CloseBallerScreenEvent;

public sealed record SetBallerScreenVisibilityEvent(bool IsVisible);

/// <summary>Asks whether to spend the cards of a skill.</summary>
public sealed record ShowPopupEvent(
    BallersCollectionActionType PopupType, SkillsDetails SkillDetails, ActionCardPreview? SkillCardPreview, string SkillName);

/// <summary>Something about the athlete has got better.</summary>
/// <param name="UpdatedData">How things stand now.</param>
/// <param name="SkillId">Which skill it is; the athlete's own id for a level.</param>
/// <param name="ActionType">What was done.</param>
/// <param name="AnimationSource">Ends when it has been seen.</param>
public sealed record UpdateBallerScreenEvent(
    BallerScreenData UpdatedData, string SkillId, BallersCollectionActionType ActionType, TaskCompletionSource AnimationSource);

/// <param name="MissingGemsAmount">None or less when they have been spent on another computer since they were last counted here.</param>
/// <param name="Type">What lies behind the popup.</param>
public sealed record NotEnoughGemsPurchaseCompletedEvent(int MissingGemsAmount, NotEnoughGemsPopupType Type);

public sealed record ShowSkinSelectionEvent;

/// <summary>Offers a skin, or tells what has changed about the offer.</summary>
public sealed record ShowSkinOfferPopupEvent(
    string SkinId,
    string Name,
    AthleteRarity Rarity,
    string Description,
    FigureLook Icon,
    SkinState State,
    string? Signature,
    bool IsAthleteOwned,
    int Cost,
    int OwnedGems,
    int RequiredRank);

public sealed record HideSkinOfferPopupEvent;

public sealed record CloseSkinOfferEvent(bool AthleteOwned);

/// <param name="SkinId">The athlete's own id for the own look.</param>
/// <param name="Name">What the athlete is called in it.</param>
/// <param name="AthleteTagline">What the athlete says in it.</param>
public sealed record SkinEquippedEvent(string SkinId, string Name, string AthleteTagline);
