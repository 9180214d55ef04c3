using Client.Core.Tools;
using Scene.Objects;
using Scene.Views;

namespace Client.Core.Assets;

/// <summary>Something short-lived that is used again and again, such as an effect.</summary>
public interface IPoolable
{
    string ID { get; set; }

    /// <summary>How many idle copies are worth keeping.</summary>
    int PoolSize { get; }

    SceneObject SceneObject { get; }

    Action? OnReturn { get; set; }

    /// <summary>The item has done its work.</summary>
    void Return();
}

/// <summary>Keeps idle copies of short-lived objects, so that an effect costs no new object each time.</summary>
public sealed class VFXPoolManager(IAssetService assetService, SceneObject poolRoot)
{
    private readonly Dictionary<string, Queue<IPoolable>> _pool = [];

    /// <summary>An item made from a view that is at hand; none without one.</summary>
    public T? GetItem<T>(ViewTemplate? template)
        where T : Component, IPoolable =>
        template is null ? null : TakeIdle<T>(template.Name) ?? CreateItem(assetService.InstantiateAsset<T>(template), template.Name);

    public async Task<T?> GetItem<T>(string? id)
        where T : Component, IPoolable =>
        id.IsNullOrEmpty() ? null : TakeIdle<T>(id) ?? CreateItem(await assetService.InstantiateAsset<T>(id), id);

    /// <summary>Keeps an item for the next time, or destroys it when there are enough of its kind.</summary>
    public void ReturnItem(IPoolable item)
    {
        if (_pool.TryGetValue(item.ID, out var idle) && idle.Count < item.PoolSize)
        {
            Rest(item, idle);
        }
        else
        {
            item.SceneObject.Destroy();
        }
    }

    public void WarmUpItem<T>(ViewTemplate template, int poolSize)
        where T : Component, IPoolable
    {
        var idle = QueueOf(template.Name);
        while (idle.Count < poolSize)
        {
            Rest(CreateItem(assetService.InstantiateAsset<T>(template), template.Name), idle);
        }
    }

    /// <summary>Destroys what is idle. What is in use comes back later.</summary>
    public void Clear()
    {
        foreach (var idle in _pool.Values)
        {
            while (idle.TryDequeue(out var item))
            {
                item.SceneObject.Destroy();
            }
        }
    }

    private T? TakeIdle<T>(string id)
        where T : Component, IPoolable
    {
        var idle = QueueOf(id);
        while (idle.TryDequeue(out var item))
        {
            // It may have been destroyed together with the object to which it was attached.
            if (item.SceneObject.IsAlive())
            {
                item.SceneObject.SetActive(true);
                return (T)item;
            }
        }

        return null;
    }

    private T CreateItem<T>(T item, string id)
        where T : Component, IPoolable
    {
        item.ID = id;
        item.OnReturn = () => ReturnItem(item);
        return item;
    }

    private void Rest(IPoolable item, Queue<IPoolable> idle)
    {
        item.SceneObject.SetParent(poolRoot);
        item.SceneObject.SetActive(false);
        idle.Enqueue(item);
    }

    private Queue<IPoolable> QueueOf(string id)
    {
        if (!_pool.TryGetValue(id, out var idle))
        {
            _pool.Add(id, idle = []);
        }

        return idle;
    }
}
