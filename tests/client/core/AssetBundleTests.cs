using System.IO.Compression;
using System.IO.Hashing;
using Client.Core.Assets;
using Client.Core.Records;
using Scene.Assets;

namespace Tests.Client.Core;

public sealed class AssetBundleTests : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("sixaside-").FullName;

    [Fact]
    public void What_the_map_lists_comes_from_its_bundle_and_all_else_from_the_content()
    {
        Write("data/assetBundlesManifest.json", Map("Embedded", 0));
        Write("data/kit.json", "shipped");
        Write("data/other.json", "shipped");
        Write("bundles/match/data/kit.json", "bundled");
        var client = new BareClient(_root, new AssetStore(_root));

        Assert.Equal(["bundled", "shipped", null], Load(client, "kit", "other", "missing"));
    }

    [Fact]
    public void A_bundle_is_downloaded_once_and_a_damaged_one_is_asked_for_again()
    {
        var archive = Zip("data/kit.json", "downloaded");
        var host = new Host(new([[.. archive, 0], archive]));
        var crc = Crc32.HashToUInt32(archive);
        Write("data/assetBundlesManifest.json", Map("Remote", crc));
        var client = new BareClient(_root, new AssetStore(_root), host);

        Assert.Equal([null, "downloaded", "downloaded"], Load(client, "kit", "kit", "kit"));
        Assert.IsType<InvalidDataException>(Assert.Single(client.Failures.Failures).Exception);

        // The next start finds it in the player's folder.
        Assert.Equal(["downloaded"], Load(new BareClient(_root, new AssetStore(_root), host), "kit"));
        Assert.Equal(2, host.Asked.Count);
        Assert.EndsWith($"/match~{crc}", host.Asked[0], StringComparison.Ordinal);
    }

    public void Dispose() => Directory.Delete(_root, recursive: true);

    private static string Map(string location, uint crc) => $$"""
        {
          "version": "1",
          "descriptions": {
            "match": { "name": "match", "crc": {{crc}}, "location": "{{location}}", "dependencies": [], "assets": ["kit"] }
          },
          "assets": { "kit": "match" }
        }
        """;

    private static byte[] Zip(string name, string text)
    {
        using var stream = new MemoryStream();
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create))
        using (var writer = new StreamWriter(archive.CreateEntry(name).Open()))
        {
            writer.Write(text);
        }

        return stream.ToArray();
    }

    private static List<string?> Load(BareClient client, params string[] names)
    {
        var assets = client.Services.Get<IAssetService>();
        ((AssetServiceDecorator)assets).Init(client.Services.Get<ISerializerService>());
        var texts = new List<string?>();
        foreach (var name in names)
        {
            client.Run(async () => texts.Add((await assets.LoadAsset<TextAsset>(name))?.Text));
        }

        return texts;
    }

    private void Write(string path, string text)
    {
        var file = Path.Combine(_root, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>Gives one answer after another.</summary>
    private sealed class Host(Queue<byte[]> answers) : HttpMessageHandler
    {
        public List<string> Asked { get; } = [];

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Asked.Add(request.RequestUri!.AbsoluteUri);
            return Task.FromResult(new HttpResponseMessage { Content = new ByteArrayContent(answers.Dequeue()) });
        }
    }
}
