using Scene.Assets;
using Scene.Objects;
using Scene.Views;

namespace Client.Core.Assets;

/// <summary>Everything that is made or read by name: views, models, texts, data.</summary>
public interface IAssetService
{
    /// <summary>
    /// Makes a view that carries this behaviour, with its parts bound. One that is missing or broken is reported and a plain stand-in
    /// takes its place, so there is always something to show.
    /// </summary>
    Task<T> InstantiateAsset<T>(string assetName, SceneObject? parent = null)
        where T : Component;

    /// <summary>The same at once, for a view that has been loaded.</summary>
    T InstantiateAsset<T>(ViewTemplate loadedAsset, SceneObject? parent = null)
        where T : Component;

    /// <summary>The asset itself, or none when there is no such name.</summary>
    Task<T?> LoadAsset<T>(string assetName)
        where T : class, IAsset<T>;

    /// <summary>For what the game cannot do without.</summary>
    async Task<T> NeedAsset<T>(string assetName)
        where T : class, IAsset<T> =>
        await LoadAsset<T>(assetName) ?? throw new FileNotFoundException($"The content has no '{assetName}'.");

    /// <summary>Loads it now, so that it is at hand later.</summary>
    Task PreLoadAsset<T>(string assetName)
        where T : class, IAsset<T>;

    Task PreLoad();

    bool HasAsset(string name);
}
