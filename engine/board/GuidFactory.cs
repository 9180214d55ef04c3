namespace Engine.Board;

/// <summary>Identifiers in 22 characters that fit into an address. They are not part of what a replay repeats.</summary>
public static class GuidFactory
{
    public static string NewGuid() => ToBase64String(Guid.NewGuid());

    public static string ToBase64String(Guid id) =>
        Convert.ToBase64String(id.ToByteArray()).Replace('+', '-').Replace('/', '_').TrimEnd('=');

    public static Guid FromBase64String(string text) =>
        new(Convert.FromBase64String(text.Replace('-', '+').Replace('_', '/') + new string('=', (4 - (text.Length % 4)) % 4)));
}
