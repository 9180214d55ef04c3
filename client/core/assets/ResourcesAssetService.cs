/*
 * Serves content by name from the store in the client's settings, and makes views in the client's
 * world. Nothing here waits: results come back as completed tasks, so an exception is thrown at
 * the call itself and not through the task.
 */
using Scene.Assets;
using Scene.Objects;
using Scene.Views;

namespace Client.Core.Assets;

/// <summary>The content that is shipped with the game.</summary>
public sealed class ResourcesAssetService(BaseClient client) : BaseService(client.Services), IAssetService
{
    private readonly AssetStore _content = client.Settings.Content;

    public Task<T> InstantiateAsset<T>(string assetName, SceneObject? parent = null)
        where T : Component => Task.FromResult(client.World.Views.Create<T>(assetName, parent));

    /// <summary>
    /// Make is given typeof(T), and the component read back from the new object is the one the
    /// caller gets.
    /// </summary>
    public T InstantiateAsset<T>(ViewTemplate loadedAsset, SceneObject? parent = null)
        where T : Component => loadedAsset.Make(client.World, parent, typeof(T)).GetComponent<T>()!;

    public Task<T?> LoadAsset<T>(string assetName)
        where T : class, IAsset<T> => Task.FromResult(_content.Load<T>(assetName));

    public Task PreLoadAsset<T>(string assetName)
        where T : class, IAsset<T> => LoadAsset<T>(assetName);

    public Task PreLoad() => Task.CompletedTask;

    public void UnloadAll() => _content.Unload();

    /// <summary>Always true: the last place to look for what no bundle has.</summary>
    public bool HasAsset(string name) => true;
}
