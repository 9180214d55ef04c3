namespace Client.Features.Lobby.Identity;

/// <summary>The server has taken the new name, or does not want it.</summary>
public sealed record IdentitySubmissionResponseEvent(bool IsSuccessful);

/// <summary>Flags to choose from, each time others.</summary>
/// <param name="AmountToCreate">How many.</param>
/// <param name="FlagComponentsDataSo">What they are put together from.</param>
/// <param name="HomeFlag">The one that the player has chosen before, which comes first.</param>
public sealed record CreateRandomPlayerFlagsEvent(int AmountToCreate, FlagComponentsDataSO FlagComponentsDataSo, string? HomeFlag);
