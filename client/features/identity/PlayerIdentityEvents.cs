namespace Client.Features.Identity;

/// <summary>The server has taken the new name, or does not want it.</summary>
public sealed record IdentitySubmissionResponseEvent(bool IsSuccessful);
