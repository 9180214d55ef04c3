using Client.Core.Controllers;
using Client.Core.Records;
using Scene.Assets;
using Scene.Objects;
using Scene.Views;

namespace Client.Core.Assets;

/// <summary>
/// The asset service of all modules: what the map of bundles lists comes from its bundle, all else from the shipped content.
/// </summary>
[RegisteredAs<IAssetService>]
public sealed class AssetServiceDecorator(BaseClient client) : BaseService(client.Services), IAssetService, IReloadStateController
{
    private readonly ResourcesAssetService _resourcesAssetService = new(client);
    private readonly AssetBundlesAssetService _assetBundlesAssetService = new(client);

    /// <summary>Called as soon as there is a serializer.</summary>
    public void Init(ISerializerService serializer) => _assetBundlesAssetService.Init(serializer);

    // Awaited here, so that a failure belongs to the task and not to the call, whichever source it comes from.
    public async Task<T> InstantiateAsset<T>(string assetName, SceneObject? parent = null)
        where T : Component => await SourceOf(assetName).InstantiateAsset<T>(assetName, parent);

    public T InstantiateAsset<T>(ViewTemplate loadedAsset, SceneObject? parent = null)
        where T : Component => SourceOf(loadedAsset.Name).InstantiateAsset<T>(loadedAsset, parent);

    public async Task<T?> LoadAsset<T>(string assetName)
        where T : class, IAsset<T> => await SourceOf(assetName).LoadAsset<T>(assetName);

    public async Task PreLoadAsset<T>(string assetName)
        where T : class, IAsset<T>
    {
        if (_assetBundlesAssetService.HasAsset(assetName))
        {
            await _assetBundlesAssetService.PreLoadAsset<T>(assetName);
        }

        // In any case: what is shipped is made of what is shipped, also where a bundle has something of the same name.
        await _resourcesAssetService.PreLoadAsset<T>(assetName);
    }

    public Task PreLoad() => _assetBundlesAssetService.PreLoad();

    public bool HasAsset(string name) => SourceOf(name).HasAsset(name);

    /// <summary>Makes room. Bundles stay open.</summary>
    public void UnloadAll() => _resourcesAssetService.UnloadAll();

    public void Reload() => _assetBundlesAssetService.Reload();

    private IAssetService SourceOf(string name) =>
        _assetBundlesAssetService.HasAsset(name) ? _assetBundlesAssetService : _resourcesAssetService;
}
