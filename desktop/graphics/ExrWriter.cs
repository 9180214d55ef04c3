using System.Text;

namespace Sixaside.Graphics;

/// <summary>Writes OpenEXR, which keeps more than 256 shades. As plain as the format allows: line after line, not compressed.</summary>
internal static class ExrWriter
{
    private const int Magic = 20000630;
    private const int Version = 2;
    private const int Float = 2;

    // In the order of the alphabet, as readers expect them, and where they stand in a pixel.
    private static readonly (string Name, int Place)[] Channels = [("A", 3), ("B", 2), ("G", 1), ("R", 0)];

    /// <param name="pixels">Red, green, blue and alpha of each, from the upper left corner on.</param>
    /// <param name="width">Pixels in a line.</param>
    /// <param name="stream">Where the picture goes.</param>
    public static void Write(ReadOnlySpan<float> pixels, int width, Stream stream)
    {
        var height = pixels.Length / Channels.Length / width;
        using var writer = new BinaryWriter(stream, Encoding.ASCII, leaveOpen: true);
        writer.Write(Magic);
        writer.Write(Version);
        WriteHeader(writer, width, height);

        // Where each line begins, and then the lines: their number, their length, and channel after channel.
        var lineBytes = width * Channels.Length * sizeof(float);
        var firstLine = stream.Position + (height * sizeof(long));
        for (var y = 0; y < height; y++)
        {
            writer.Write(firstLine + ((long)y * (lineBytes + (2 * sizeof(int)))));
        }

        for (var y = 0; y < height; y++)
        {
            writer.Write(y);
            writer.Write(lineBytes);
            foreach (var (_, place) in Channels)
            {
                for (var x = 0; x < width; x++)
                {
                    writer.Write(pixels[(((y * width) + x) * Channels.Length) + place]);
                }
            }
        }
    }

    private static void WriteHeader(BinaryWriter writer, int width, int height)
    {
        Begin("channels", "chlist", (Channels.Length * 18) + 1);
        foreach (var (name, _) in Channels)
        {
            Text(name);
            Integers(Float, 0, 1, 1);
        }

        writer.Write((byte)0);
        Begin("compression", "compression", 1);
        writer.Write((byte)0);
        Begin("dataWindow", "box2i", 16);
        Integers(0, 0, width - 1, height - 1);
        Begin("displayWindow", "box2i", 16);
        Integers(0, 0, width - 1, height - 1);
        Begin("lineOrder", "lineOrder", 1);
        writer.Write((byte)0);
        Begin("pixelAspectRatio", "float", 4);
        writer.Write(1f);
        Begin("screenWindowCenter", "v2f", 8);
        Integers(0, 0);
        Begin("screenWindowWidth", "float", 4);
        writer.Write(1f);
        writer.Write((byte)0);

        void Begin(string name, string type, int size)
        {
            Text(name);
            Text(type);
            writer.Write(size);
        }

        void Text(string text)
        {
            writer.Write(Encoding.ASCII.GetBytes(text));
            writer.Write((byte)0);
        }

        void Integers(params ReadOnlySpan<int> values)
        {
            foreach (var value in values)
            {
                writer.Write(value);
            }
        }
    }
}
