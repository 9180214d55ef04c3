using System.IO.Hashing;
using System.Text;

namespace Server.Storage;

/// <summary>Documents begin with their checksum on the disk. A single wrong bit shows, wherever it is.</summary>
public static class Checksum
{
    private const int Length = 8;

    public static byte[] Add(ReadOnlySpan<byte> document) => [.. Of(document), .. document];

    /// <summary>Older files hold documents as they are.</summary>
    public static bool IsRight(ReadOnlySpan<byte> file) =>
        file is [(byte)'{', ..] || (file.Length > Length && file[..Length].SequenceEqual(Of(file[Length..])));

    public static ReadOnlySpan<byte> Remove(ReadOnlySpan<byte> file) => file is [(byte)'{', ..] ? file : file[Length..];

    private static byte[] Of(ReadOnlySpan<byte> document) => Encoding.ASCII.GetBytes($"{Crc32.HashToUInt32(document):x8}");
}
