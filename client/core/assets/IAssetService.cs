using Scene.Objects;

namespace Client.Core.Assets;

/// <summary>
/// Everything that is created or read by name: views, figures, texts, data. A type that is a component stands for the whole object that
/// carries it. What does not exist is answered with none.
/// </summary>
public interface IAssetService
{
    Task<T?> InstantiateAsset<T>(string assetName, SceneObject? parent = null)
        where T : class;

    T? InstantiateAsset<T>(T loadedAsset, SceneObject? parent = null)
        where T : class;

    Task<T?> LoadAsset<T>(string assetName)
        where T : class;

    Task PreLoadAsset<T>(string assetName)
        where T : class;

    Task PreLoad();

    bool HasAsset(string name);
}
