namespace Scene.Objects;

internal interface IComponentIndex
{
    void Add(Component component);

    void Remove(Component component);
}

/// <summary>Keeps all running components of one type at hand, for those who ask in every step.</summary>
internal sealed class ComponentIndex<T> : IComponentIndex
    where T : class
{
    private List<T> _items;

    public ComponentIndex(IEnumerable<Component> running) => _items = [.. running.OfType<T>()];

    public IReadOnlyList<T> Items => _items;

    // A new list each time, so that a loop over the old one is not disturbed.
    public void Add(Component component)
    {
        if (component is T item)
        {
            _items = [.. _items, item];
        }
    }

    public void Remove(Component component)
    {
        if (component is T item)
        {
            _items = [.. _items.Where(other => !ReferenceEquals(other, item))];
        }
    }
}
