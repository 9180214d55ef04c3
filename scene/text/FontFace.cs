/*
 * Turns the bytes of a TrueType file into measures for size 1, by dividing font units through the
 * units per em. Read runs the constructor, which finds the tables by name and then fills the
 * advances, the glyph map and the kerning. Later questions go from codepoint to glyph through
 * GlyphOf, and from there to an advance or a kerning value. Nothing changes after construction.
 */
using System.Buffers.Binary;
using Scene.Assets;

namespace Scene.Text;

/// <summary>What a TrueType file says about widths, so that text is measured, wrapped and tested without a window.</summary>
public sealed class FontFace : IAsset<FontFace>
{
    /// <summary>
    /// From codepoint to glyph index. GlyphOf gives 0, the glyph for missing letters, to what is
    /// not in here.
    /// </summary>
    private readonly Dictionary<int, ushort> _glyphs;
    private readonly float[] _advances;
    private readonly KerningTable _kerning;

    private FontFace(string path, byte[] data)
    {
        Path = path;
        var tables = ReadTables(data);
        var head = Table(tables, data, "head");
        var hhea = Table(tables, data, "hhea");
        // A float, so that the divisions below keep their fraction: 700 units of 1000 give 0.7.
        var unitsPerEm = (float)BinaryPrimitives.ReadUInt16BigEndian(head[18..]);
        Ascent = BinaryPrimitives.ReadInt16BigEndian(hhea[4..]) / unitsPerEm;
        // The file counts downwards as negative, so the sign is turned: -200 of 1000 units becomes
        // 0.2.
        Descent = -BinaryPrimitives.ReadInt16BigEndian(hhea[6..]) / unitsPerEm;
        CapHeight = BinaryPrimitives.ReadInt16BigEndian(Table(tables, data, "OS/2")[88..]) / unitsPerEm;
        _advances = ReadAdvances(Table(tables, data, "hmtx"), BinaryPrimitives.ReadUInt16BigEndian(hhea[34..]), unitsPerEm);
        _glyphs = ReadGlyphs(Table(tables, data, "cmap"));
        // Only this table may be absent; the others looked up here throw when missing. It is
        // copied because a span cannot be kept in a field.
        _kerning = tables.ContainsKey("GPOS") ? new KerningTable(Table(tables, data, "GPOS").ToArray(), unitsPerEm) : KerningTable.None;
        // Has to come after the advances and the glyph map, since Advance reads both.
        WidestDigit = Enumerable.Range('0', 10).Max(Advance);
    }

    public static string Folder => "fonts";

    public static string Extension => ".ttf";

    /// <summary>For the painter of the letters.</summary>
    public string Path { get; }

    /// <summary>How far the face reaches above the baseline; like all measures here, for size 1.</summary>
    public float Ascent { get; }

    /// <summary>How far it reaches below the baseline, as a positive number.</summary>
    public float Descent { get; }

    public float CapHeight { get; }

    public float WidestDigit { get; }

    public static FontFace Read(AssetFile file)
    {
        // Slices beyond the data and lookups of absent tables throw while parsing, so the parser
        // has few checks of its own; here those failures become one content error that names the
        // file.
        try
        {
            return new FontFace(file.Path, file.ReadBytes());
        }
        catch (Exception failure) when (failure is ArgumentOutOfRangeException or IndexOutOfRangeException or KeyNotFoundException)
        {
            throw new ContentException(file.ShortPath, 0, "this is no complete TrueType font.", failure);
        }
    }

    public bool Has(int codepoint) => _glyphs.ContainsKey(codepoint);

    /// <summary>
    /// The table may end early, and all later glyphs then share its last width: with 3 advances,
    /// glyph 7 reads entry 2.
    /// </summary>
    public float Advance(int codepoint) => _advances[Math.Min(GlyphOf(codepoint), _advances.Length - 1)];

    /// <summary>How much closer, or further apart, two neighbours stand.</summary>
    public float Kerning(int left, int right) => _kerning.Between(GlyphOf(left), GlyphOf(right));

    private static Dictionary<string, (int Offset, int Length)> ReadTables(ReadOnlySpan<byte> data)
    {
        var tables = new Dictionary<string, (int Offset, int Length)>();
        var count = BinaryPrimitives.ReadUInt16BigEndian(data[4..]);
        for (var i = 0; i < count; i++)
        {
            // The directory starts after 12 bytes and has 16 per entry, so entry 2 starts at 44.
            // Its name is in bytes 0 to 3, its offset at 8 and its length at 12.
            var entry = data.Slice(12 + (16 * i), 16);
            tables[System.Text.Encoding.ASCII.GetString(entry[..4])] =
                (BinaryPrimitives.ReadInt32BigEndian(entry[8..]), BinaryPrimitives.ReadInt32BigEndian(entry[12..]));
        }

        // Also those that only the painter of the letters reads.
        ArgumentOutOfRangeException.ThrowIfGreaterThan(tables.Values.Max(table => table.Offset + table.Length), data.Length);

        return tables;
    }

    private static ReadOnlySpan<byte> Table(Dictionary<string, (int Offset, int Length)> tables, byte[] data, string name) =>
        data.AsSpan(tables[name].Offset, tables[name].Length);

    private static float[] ReadAdvances(ReadOnlySpan<byte> table, int count, float unitsPerEm)
    {
        var advances = new float[count];
        for (var i = 0; i < count; i++)
        {
            // Each entry has four bytes, of which the first two are the advance; the side bearing
            // behind it is skipped.
            advances[i] = BinaryPrimitives.ReadUInt16BigEndian(table[(4 * i)..]) / unitsPerEm;
        }

        return advances;
    }

    /// <summary>Reads the table of format 4, which covers all letters up to U+FFFF and which every font has.</summary>
    private static Dictionary<int, ushort> ReadGlyphs(ReadOnlySpan<byte> table)
    {
        var glyphs = new Dictionary<int, ushort>();
        var subtables = BinaryPrimitives.ReadUInt16BigEndian(table[2..]);
        for (var i = 0; i < subtables; i++)
        {
            // Records of 8 bytes follow a header of 4, with the offset in their second half; it
            // counts from the start of the whole table.
            var subtable = table[BinaryPrimitives.ReadInt32BigEndian(table[(8 + (8 * i))..])..];
            if (BinaryPrimitives.ReadUInt16BigEndian(subtable) == 4)
            {
                ReadSegments(subtable, glyphs);
                // The first subtable of this format decides. Without one the map stays empty and
                // each letter falls back to glyph 0.
                break;
            }
        }

        return glyphs;
    }

    private static void ReadSegments(ReadOnlySpan<byte> table, Dictionary<int, ushort> glyphs)
    {
        // Twice the number of segments, which is also the length in bytes of each parallel array.
        // With 3 segments it is 6: the ends start at 14, the starts at 22 after two bytes of
        // padding, the deltas at 28 and the offsets at 34.
        var doubled = BinaryPrimitives.ReadUInt16BigEndian(table[6..]);
        var ends = table[14..];
        var starts = table[(16 + doubled)..];
        var deltas = table[(16 + (2 * doubled))..];
        var offsets = table[(16 + (3 * doubled))..];
        for (var segment = 0; segment < doubled; segment += 2)
        {
            var start = BinaryPrimitives.ReadUInt16BigEndian(starts[segment..]);
            var end = BinaryPrimitives.ReadUInt16BigEndian(ends[segment..]);
            var delta = BinaryPrimitives.ReadUInt16BigEndian(deltas[segment..]);
            var offset = BinaryPrimitives.ReadUInt16BigEndian(offsets[segment..]);
            // An int, because a ushort would wrap at an end of 0xFFFF and never leave the loop.
            // That last code only closes the list and is no letter.
            for (int code = start; code <= end && code != 0xFFFF; code++)
            {
                // The offset counts from its own place in the table.
                var glyph = offset == 0 ? code : BinaryPrimitives.ReadUInt16BigEndian(offsets[(segment + offset + (2 * (code - start)))..]);
                // A 0 from the glyph array means missing. Adding the delta would turn it into a
                // wrong glyph, so the code is left out and Has denies it.
                if (offset == 0 || glyph != 0)
                {
                    // The sum is meant modulo 65536, which the cast does: code 65 with delta 65500
                    // gives 65565, so glyph 29.
                    glyphs[code] = (ushort)(glyph + delta);
                }
            }
        }
    }

    private int GlyphOf(int codepoint) => _glyphs.GetValueOrDefault(codepoint);
}
