using Scene.Objects;

namespace Client.Core.Assets;

/// <summary>The content that is shipped with the game.</summary>
public sealed class ResourcesAssetService(InterfaceDictionary<BaseService> services) : BaseService(services), IAssetService
{
    public Task<T?> InstantiateAsset<T>(string assetName, SceneObject? parent = null)
        where T : class => Task.FromResult<T?>(null);

    public T? InstantiateAsset<T>(T loadedAsset, SceneObject? parent = null)
        where T : class => null;

    public Task<T?> LoadAsset<T>(string assetName)
        where T : class => Task.FromResult<T?>(null);

    public Task PreLoadAsset<T>(string assetName)
        where T : class => LoadAsset<T>(assetName);

    public Task PreLoad() => Task.CompletedTask;

    public bool HasAsset(string name) => true;
}
