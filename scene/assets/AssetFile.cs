using Newtonsoft.Json;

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

    /// <summary>An unknown member is a mistake, and every mistake names its line. What the file has replaces what is usual.</summary>
    public T ReadJson<T>(params JsonConverter[] converters)
    {
        using var reader = new JsonTextReader(new StringReader(ReadText()));
        var serializer = JsonSerializer.Create(new JsonSerializerSettings
        {
            MissingMemberHandling = MissingMemberHandling.Error,
            ObjectCreationHandling = ObjectCreationHandling.Replace,
            DateParseHandling = DateParseHandling.None,
            Converters = converters,
        });
        try
        {
            return serializer.Deserialize<T>(reader) ?? throw new JsonSerializationException("There is nothing in it.");
        }
        catch (JsonException mistake)
        {
            throw new ContentException(ShortPath, reader.LineNumber, mistake.Message, mistake);
        }
    }

    public ContentElement ReadXml() => ContentElement.Parse(ShortPath, ReadText());
}
