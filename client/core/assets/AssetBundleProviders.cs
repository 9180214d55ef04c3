using System.IO.Compression;
using System.IO.Hashing;
using Client.Platform;
using Scene.Assets;

namespace Client.Core.Assets;

/// <summary>Brings bundles from one kind of place.</summary>
public interface IAssetBundleProvider
{
    /// <summary>The opened bundle, or none when there is no such bundle.</summary>
    Task<AssetStore?> LoadBundle(string name, uint crc);
}

/// <summary>Bundles that lie unpacked beside the content.</summary>
internal sealed class EmbeddedAssetBundleProvider(ClientSettings settings) : IAssetBundleProvider
{
    public Task<AssetStore?> LoadBundle(string name, uint crc)
    {
        var folder = Path.Combine(settings.Content.Root, "bundles", name);
        return Task.FromResult(Directory.Exists(folder) ? new AssetStore(folder) : null);
    }
}

/// <summary>Bundles that are downloaded once and kept in the player's folder.</summary>
internal sealed class RemoteAssetBundleProvider(BaseClient client) : IAssetBundleProvider
{
    private const int SecondsTimeout = 3;

    private readonly HttpClient _http = new(client.Settings.DownloadHandler, disposeHandler: false) { Timeout = Timeout.InfiniteTimeSpan };

    public async Task<AssetStore?> LoadBundle(string name, uint crc)
    {
        var settings = client.Settings;
        var host = settings.BundleAddress ?? throw new InvalidOperationException("No address is set for bundles.");
        var bundle = $"{name}~{crc}";
        var folder = Path.Combine(settings.DataFolder, "bundles", bundle);
        if (!Directory.Exists(folder))
        {
            string[] parts = [host.AbsoluteUri.TrimEnd('/'), settings.Version, PlatformUtils.GetPlatform(), bundle];
            var address = string.Join('/', parts.Where(part => part.Length > 0));
            var archive = await Download(address);
            await Task.Run(() => Unpack(archive, crc, folder));
        }

        return new AssetStore(folder);
    }

    private async Task<byte[]> Download(string address)
    {
        using var timeout = new CancellationTokenSource(TimeSpan.FromSeconds(SecondsTimeout), client.Time);
        try
        {
            return await _http.GetByteArrayAsync(address, timeout.Token);
        }
        catch (OperationCanceledException) when (timeout.IsCancellationRequested)
        {
            throw new TimeoutException($"Request to {address} timed out after {SecondsTimeout} seconds");
        }
    }

    private static void Unpack(byte[] archive, uint crc, string folder)
    {
        if (Crc32.HashToUInt32(archive) != crc)
        {
            throw new InvalidDataException($"The download of '{Path.GetFileName(folder)}' is damaged.");
        }

        // Under another name first: a folder that is there is complete.
        var unfinished = folder + ".new";
        if (Directory.Exists(unfinished))
        {
            Directory.Delete(unfinished, recursive: true);
        }

        using var stream = new MemoryStream(archive);
        ZipFile.ExtractToDirectory(stream, unfinished);
        Directory.Move(unfinished, folder);
    }
}
