namespace Client.Features.Lobby.Identity;

/// <summary>The server has taken the new name, or does not want it.</summary>
public sealed record IdentitySubmissionResponseEvent(bool IsSuccessful);

/// <summary>Flags to choose from.</summary>
/// <param name="AmountToCreate">How many others than the player's own.</param>
/// <param name="FlagComponentsDataSo">What they are put together from.</param>
/// <param name="OwnFlag">The one that the player has.</param>
public sealed record CreateRandomPlayerFlagsEvent(int AmountToCreate, FlagComponentsDataSO FlagComponentsDataSo, string OwnFlag);
