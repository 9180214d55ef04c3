namespace Client.Core.Storage;

/// <summary>A file in the player's folder could not be used. The game goes on without it.</summary>
/// <param name="aside">Where it is kept.</param>
/// <param name="damage">What is wrong with it.</param>
public sealed class DamagedFileException(string aside, Exception damage) : Exception($"A damaged file was put aside as {aside}.", damage)
{
    public string Aside => aside;
}
