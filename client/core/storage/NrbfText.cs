using System.Text;

namespace Client.Core.Storage;

/// <summary>One text in the binary format of the client's files: a header, the text, an end mark.</summary>
internal static class NrbfText
{
    private const byte HeaderRecord = 0;
    private const byte TextRecord = 6;
    private const byte EndRecord = 11;
    private const int TextId = 1;

    // Root id, header id, major and minor version.
    private static readonly int[] Header = [TextId, -1, 1, 0];

    public static byte[] Write(string text)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, new UTF8Encoding(encoderShouldEmitUTF8Identifier: false));
        writer.Write(HeaderRecord);
        foreach (var number in Header)
        {
            writer.Write(number);
        }

        writer.Write(TextRecord);
        writer.Write(TextId);
        writer.Write(text);
        writer.Write(EndRecord);
        writer.Flush();
        return stream.ToArray();
    }

    public static string Read(byte[] content)
    {
        try
        {
            using var stream = new MemoryStream(content);
            using var reader = new BinaryReader(stream, new UTF8Encoding(false, throwOnInvalidBytes: true));
            Expect(reader.ReadByte() == HeaderRecord && Header.All(number => reader.ReadInt32() == number));
            Expect(reader.ReadByte() == TextRecord);
            reader.ReadInt32();
            var text = reader.ReadString();
            Expect(reader.ReadByte() == EndRecord);
            return text;
        }
        // An IOException too: the content is in memory, so it says that the text's length makes no sense.
        catch (Exception failure) when (failure is IOException or FormatException or DecoderFallbackException)
        {
            throw new InvalidDataException("The file does not hold one text.", failure);
        }
    }

    private static void Expect(bool isSo)
    {
        if (!isSo)
        {
            throw new InvalidDataException("The file does not hold one text.");
        }
    }
}
