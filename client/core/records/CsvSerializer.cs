/*
 * Turns a sideways table into objects by reflection. Each line names a public field in its first
 * cell, and the cells after it go to the first, second and further objects, which are created as
 * columns appear. Convert parses a cell by the field's type.
 */
using System.Globalization;

namespace Client.Core.Records;

/// <summary>Reads tables that lie on their side: a line holds one field of all objects, a column is one object.</summary>
internal static class CsvSerializer
{
    public static T[] DeserializeCsv<T>(string csv)
        where T : class, new()
    {
        var objects = new List<T>();
        using var reader = new StringReader(csv);
        while (reader.ReadLine() is { } line)
        {
            var cells = line.Split(',');
            // Field names cannot hold spaces, so "Max Health" looks for Max_Health, case included.
            // A line without a matching field is skipped.
            if (typeof(T).GetField(cells[0].Replace(' ', '_')) is not { } field)
            {
                continue;
            }

            for (var i = 1; i < cells.Length; i++)
            {
                // The line "Speed,5,,7" makes three objects if none exist yet; the second keeps
                // its default Speed, because an empty cell sets nothing.
                if (objects.Count < i)
                {
                    objects.Add(new T());
                }

                if (cells[i].Length > 0)
                {
                    field.SetValue(objects[i - 1], Convert(cells[i], field.FieldType));
                }
            }
        }

        return [.. objects];
    }

    /// <summary>
    /// The invariant culture keeps 1.5 the same number on every machine. A cell that does not parse
    /// throws and ends the whole read.
    /// </summary>
    private static object Convert(string cell, Type type) => type switch
    {
        _ when type == typeof(string) => cell,
        _ when type == typeof(int) => int.Parse(cell, CultureInfo.InvariantCulture),
        _ when type == typeof(float) => float.Parse(cell, CultureInfo.InvariantCulture),
        _ when type == typeof(double) => double.Parse(cell, CultureInfo.InvariantCulture),
        _ when type == typeof(bool) => bool.Parse(cell),
        _ => throw new NotImplementedException($"A cell cannot be read as {type.Name}."),
    };
}
