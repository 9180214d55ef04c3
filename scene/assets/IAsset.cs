namespace Scene.Assets;

/// <summary>A kind of thing that the game loads by name. It says where its files lie and how one is read.</summary>
public interface IAsset<out TSelf>
{
    /// <summary>The folder of the content that holds this kind.</summary>
    static abstract string Folder { get; }

    static abstract string Extension { get; }

    /// <summary>Whatever fails in here is told with the file's name.</summary>
    static abstract TSelf Read(AssetFile file);
}
