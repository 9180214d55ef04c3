using System.Numerics;
using Newtonsoft.Json.Linq;
using Raylib_cs;

namespace Sixaside.Ui;

/// <summary>The icons and their grown shadows in ink. Each is brought into the atlas at the size at which it is shown.</summary>
internal sealed unsafe class IconSheet
{
    private readonly Atlas _atlas;
    private readonly Image _icons;
    private readonly Image _ink;
    private readonly int _cell;
    private readonly Dictionary<string, Vector2> _places = new(StringComparer.Ordinal);
    private readonly Dictionary<(string Name, int Size, bool IsInk), Vector4?> _known = [];

    public IconSheet(Atlas atlas, string folder)
    {
        _atlas = atlas;
        var index = JObject.Parse(File.ReadAllText(Path.Combine(folder, "icons.json")));
        _cell = (int)index["cell"]!;
        Margin = (float)index["margin"]! / (_cell - (2f * (float)index["margin"]!));
        foreach (var (name, place) in (JObject)index["icons"]!)
        {
            _places[name] = new Vector2((float)place![0]!, (float)place[1]!);
        }

        _icons = Load(Path.Combine(folder, "icons.png"));
        _ink = Load(Path.Combine(folder, "icons-ink.png"));
    }

    /// <summary>How far a picture reaches over the icon's own square on each side, as a share of that square.</summary>
    public float Margin { get; }

    public bool Has(string name) => _places.ContainsKey(name);

    public void Clear() => _known.Clear();

    /// <summary>Where an icon lies in the atlas, with its margin.</summary>
    /// <param name="size">The pixels of its whole picture, margin included.</param>
    public Vector4? Find(string name, int size, bool isInk)
    {
        if (!_known.TryGetValue((name, size, isInk), out var source))
        {
            _known.Add((name, size, isInk), source = Place(name, size, isInk ? _ink : _icons));
        }

        return source;
    }

    private static Image Load(string path)
    {
        var image = Raylib.LoadImage(path);
        if (image.Width == 0)
        {
            throw new InvalidDataException($"{Path.GetFileName(path)} is missing or no picture.");
        }

        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        return image;
    }

    private Vector4? Place(string name, int size, Image sheet)
    {
        var icon = Raylib.ImageFromImage(sheet, new Rectangle(_places[name], _cell, _cell));
        Raylib.ImageResize(ref icon, size, size);
        var source = _atlas.Add(size, size, new ReadOnlySpan<Color>(icon.Data, size * size));
        Raylib.UnloadImage(icon);
        return source;
    }
}
