namespace Scene.Assets;

/// <summary>A file of plain text, such as the board's presets.</summary>
public sealed class TextAsset : IAsset<TextAsset>
{
    private TextAsset(string name, string text) => (Name, Text) = (name, text);

    public static string Folder => "data";

    public static string Extension => ".json";

    public string Name { get; }

    public string Text { get; }

    public static TextAsset Read(AssetFile file) => new(file.Name, file.ReadText());
}
