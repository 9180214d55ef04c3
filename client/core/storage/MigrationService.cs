namespace Client.Core.Storage;

/// <summary>Tells versions apart whose files differ.</summary>
public static class MigrationService
{
    private const string V20 = "00.08";

    /// <param name="version">The game's version.</param>
    public static bool IsV20(string version) => version.Contains(V20, StringComparison.Ordinal);
}
