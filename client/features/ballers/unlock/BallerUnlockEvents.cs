using Client.Features.Athletes;
using Scene.Rendering;

namespace Client.Features.Ballers.Unlock;

/// <param name="UnlockProgression">The card that shows it.</param>
/// <param name="TemplateId">Who comes nearer to the team.</param>
/// <param name="From">Tokens that were there before.</param>
/// <param name="To">Tokens that are there now.</param>
/// <param name="Target">Tokens that it takes.</param>
/// <param name="Rarity">How rare they are.</param>
/// <param name="BallerName">What they are called.</param>
/// <param name="BallerPortrait">What they look like.</param>
/// <param name="Alignment">How the picture lies on the card.</param>
/// <param name="ShowNewAnimation">Whether a new athlete follows: then there is more to celebrate.</param>
public sealed record ShowAthleteUnlockProgressEvent(
    GBBallerUnlockProgression UnlockProgression,
    string TemplateId,
    int From,
    int To,
    int Target,
    AthleteRarity Rarity,
    string BallerName,
    FigureLook BallerPortrait,
    AlignmentParameters Alignment,
    bool ShowNewAnimation);

/// <summary>The athlete has come over the card that is full now.</summary>
public sealed record DestroyBallerProgressionEvent;
