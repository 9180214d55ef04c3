/*
 * Answers how far a pair of glyphs moves together or apart, straight from the raw bytes of the
 * table. The constructor only notes where the pair adjustment subtables start; Between asks them
 * through Find, which uses Covered for the left glyph and ClassOf for groups of glyphs. Positions
 * passed between the methods count from the start of the data.
 */
using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Numerics;

namespace Scene.Text;

/// <summary>The pairs of letters that a font sets closer or further apart, from its GPOS table.</summary>
internal sealed class KerningTable
{
    /// <summary>
    /// Empty data leaves no lookups, so Between returns 0 before it reads a byte.
    /// </summary>
    public static readonly KerningTable None = new([], 1f);

    private const int PairAdjustment = 2;
    private const int AdvanceBit = 4;

    private readonly byte[] _data;
    private readonly float _unitsPerEm;
    /// <summary>
    /// One entry per lookup, holding the starts of its subtables in file order, which Between
    /// relies on.
    /// </summary>
    private readonly List<int[]> _lookups = [];
    /// <summary>
    /// Keeps pairs without kerning too, as 0, so that their search is not repeated.
    /// </summary>
    private readonly ConcurrentDictionary<(int Left, int Right), float> _known = new();

    public KerningTable(byte[] data, float unitsPerEm)
    {
        _data = data;
        _unitsPerEm = unitsPerEm;
        if (data.Length == 0)
        {
            return;
        }

        var list = Number(8);
        for (var i = 0; i < Number(list); i++)
        {
            // Offsets to lookups count from the list, those to subtables from their lookup; both
            // are made absolute here.
            var lookup = list + Number(list + 2 + (2 * i));
            if (Number(lookup) == PairAdjustment)
            {
                _lookups.Add([.. Enumerable.Range(0, Number(lookup + 4)).Select(k => lookup + Number(lookup + 6 + (2 * k)))]);
            }
        }
    }

    /// <summary>
    /// Adds up what the lookups say: -40 and 10 at 1000 units per em give -0.03.
    /// </summary>
    public float Between(int left, int right)
    {
        if (_lookups.Count == 0)
        {
            return 0f;
        }

        // In each lookup the first table that knows the pair decides.
        return _known.GetOrAdd((left, right), pair => _lookups.Sum(tables =>
            tables.Select(table => Find(table, pair.Left, pair.Right)).FirstOrDefault(found => found is not null) ?? 0) / _unitsPerEm);
    }

    /// <summary>
    /// Null means that this subtable does not know the pair and the next is asked; a found 0 is an
    /// answer and ends the search.
    /// </summary>
    private int? Find(int table, int left, int right)
    {
        var covered = Covered(table + Number(table + 2), left);
        var (first, second) = (Number(table + 4), Number(table + 6));
        if (covered < 0 || (first & AdvanceBit) == 0)
        {
            return null;
        }

        // A value holds a number for each bit of its format; the advance is the third.
        var (firstSize, secondSize) = (2 * BitOperations.PopCount((uint)first), 2 * BitOperations.PopCount((uint)second));
        // Skips the numbers stored before the advance, two bytes for each lower bit set. A format
        // of 5 has one of them, so the advance starts at byte 2 of 4.
        var advance = 2 * BitOperations.PopCount((uint)(first & (AdvanceBit - 1)));
        if (Number(table) == 1)
        {
            // Format 1 lists the right glyphs one by one, in a set chosen by the left glyph's
            // coverage index.
            var pairs = table + Number(table + 10 + (2 * covered));
            for (var i = 0; i < Number(pairs); i++)
            {
                var pair = pairs + 2 + (i * (2 + firstSize + secondSize));
                if (Number(pair) == right)
                {
                    return Signed(pair + 2 + advance);
                }
            }

            return null;
        }

        // Otherwise the values form a grid with a row per left class: with 5 right classes, left 2
        // and right 3 give record 13.
        var (leftClass, rightClass) = (ClassOf(table + Number(table + 8), left), ClassOf(table + Number(table + 10), right));
        var record = (leftClass * Number(table + 14)) + rightClass;
        return Signed(table + 16 + (record * (firstSize + secondSize)) + advance);
    }

    /// <summary>
    /// Returns the glyph's coverage index, or -1. Format 1 lists glyphs; otherwise ranges count on
    /// from a first index, so glyph 12 in a range from 10 with index 5 gives 7.
    /// </summary>
    private int Covered(int table, int glyph)
    {
        var count = Number(table + 2);
        for (var i = 0; i < count; i++)
        {
            if (Number(table) == 1)
            {
                if (Number(table + 4 + (2 * i)) == glyph)
                {
                    return i;
                }
            }
            else if (glyph >= Number(table + 4 + (6 * i)) && glyph <= Number(table + 6 + (6 * i)))
            {
                return Number(table + 8 + (6 * i)) + glyph - Number(table + 4 + (6 * i));
            }
        }

        return -1;
    }

    /// <summary>
    /// A glyph that is not listed belongs to class 0, which has its own row and column in the grid.
    /// </summary>
    private int ClassOf(int table, int glyph)
    {
        if (Number(table) == 1)
        {
            var place = glyph - Number(table + 2);
            return place >= 0 && place < Number(table + 4) ? Number(table + 6 + (2 * place)) : 0;
        }

        for (var i = 0; i < Number(table + 2); i++)
        {
            var range = table + 4 + (6 * i);
            if (glyph >= Number(range) && glyph <= Number(range + 2))
            {
                return Number(range + 4);
            }
        }

        return 0;
    }

    private int Number(int at) => BinaryPrimitives.ReadUInt16BigEndian(_data.AsSpan(at));

    private int Signed(int at) => BinaryPrimitives.ReadInt16BigEndian(_data.AsSpan(at));
}
