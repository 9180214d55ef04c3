using System.Globalization;
using Newtonsoft.Json;
using Scene;

namespace Client.Platform;

/// <summary>Small values that must survive the program: tokens, settings, what was seen. A saved value is on the disk.</summary>
public sealed class Preferences
{
    private readonly string _path;
    private readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);

    /// <summary>Reads what was saved. A damaged file is set aside and reported, and the game starts without it.</summary>
    public Preferences(string folder, FailureLog failures)
    {
        _path = Path.Combine(folder, "preferences.json");
        if (!File.Exists(_path))
        {
            return;
        }

        try
        {
            JsonConvert.PopulateObject(File.ReadAllText(_path), _values);
        }
        catch (JsonException failure)
        {
            _values.Clear();
            var aside = _path + ".damaged";
            File.Move(_path, aside, overwrite: true);
            failures.Report(aside, failure);
        }
    }

    public bool HasKey(string key) => _values.ContainsKey(key);

    public string GetString(string key, string otherwise = "") => _values.GetValueOrDefault(key, otherwise);

    public int GetInt(string key, int otherwise = 0) =>
        int.TryParse(GetString(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public float GetFloat(string key, float otherwise = 0f) =>
        float.TryParse(GetString(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public void SetString(string key, string value) => _values[key] = value;

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => SetString(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void DeleteKey(string key) => _values.Remove(key);

    public void Save()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_path)!);
        var successor = _path + ".new";
        using (var file = new FileStream(successor, FileMode.Create))
        using (var writer = new StreamWriter(file))
        {
            writer.Write(JsonConvert.SerializeObject(_values, Formatting.Indented));
            writer.Flush();
            file.Flush(flushToDisk: true);
        }

        // The old file stays until the new one is whole.
        File.Move(successor, _path, overwrite: true);
    }
}
