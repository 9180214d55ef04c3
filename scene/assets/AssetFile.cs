namespace Scene.Assets;

/// <summary>A file of the content, on its way to become an asset.</summary>
/// <param name="Name">The name that callers use: the path below its kind's folder, without the extension.</param>
/// <param name="Path">For messages, and for libraries that read files themselves.</param>
/// <param name="Store">Where it comes from, to load what it refers to.</param>
public sealed record AssetFile(string Name, string Path, AssetStore Store)
{
    /// <summary>The path from the content folder on: short enough for a message, and enough to find the file.</summary>
    public string ShortPath => System.IO.Path.GetRelativePath(Store.Root, Path).Replace('\\', '/');

    public string ReadText() => File.ReadAllText(Path);

    public byte[] ReadBytes() => File.ReadAllBytes(Path);

    public ContentElement ReadXml() => ContentElement.Parse(ShortPath, ReadText());
}
