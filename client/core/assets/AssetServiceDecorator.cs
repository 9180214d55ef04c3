using Client.Core.Controllers;
using Client.Core.Records;
using Scene.Objects;

namespace Client.Core.Assets;

/// <summary>The asset service that everybody uses: what the map of bundles lists comes from its bundle, all else from the shipped content.</summary>
[RegisteredAs<IAssetService>]
public sealed class AssetServiceDecorator : BaseService, IAssetService, IReloadStateController
{
    private readonly ResourcesAssetService _resourcesAssetService;

    public AssetServiceDecorator(InterfaceDictionary<BaseService> services)
        : base(services)
    {
        _resourcesAssetService = new ResourcesAssetService(services);
    }

    public void Init(ISerializerService serializer)
    {
    }

    public Task<T?> InstantiateAsset<T>(string assetName, SceneObject? parent = null)
        where T : class => _resourcesAssetService.InstantiateAsset<T>(assetName, parent);

    public T? InstantiateAsset<T>(T loadedAsset, SceneObject? parent = null)
        where T : class => _resourcesAssetService.InstantiateAsset(loadedAsset, parent);

    public Task<T?> LoadAsset<T>(string assetName)
        where T : class => _resourcesAssetService.LoadAsset<T>(assetName);

    public Task PreLoadAsset<T>(string assetName)
        where T : class => _resourcesAssetService.PreLoadAsset<T>(assetName);

    public Task PreLoad() => _resourcesAssetService.PreLoad();

    public bool HasAsset(string name) => _resourcesAssetService.HasAsset(name);

    public void Reload()
    {
    }
}
