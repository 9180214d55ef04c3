using Scene.Assets;

namespace Client.Match.Setup;

/// <summary>A table by which the match engine plays, as text.</summary>
public sealed class MatchText : IAsset<MatchText>
{
    private MatchText(string text) => Text = text;

    public static string Folder => "match";

    public static string Extension => ".json";

    public string Text { get; }

    public static MatchText Read(AssetFile file) => new(file.ReadText());
}
