namespace Scene.Assets;

/// <summary>A file of plain text, such as the board's presets.</summary>
public sealed class TextAsset : IAsset<TextAsset>
{
    private TextAsset(string text) => Text = text;

    public static string Folder => "data";

    public static string Extension => ".json";

    public string Text { get; }

    public static TextAsset Read(AssetFile file) => new(file.ReadText());
}
