namespace Client.Core;

/// <summary>Finds what the client is made of by interface, and lists it in the order in which it was registered.</summary>
/// <typeparam name="T">What is registered here: services, modules, controllers or factories.</typeparam>
public sealed class InterfaceDictionary<T>
    where T : class
{
    private readonly OrderedDictionary<Type, T?> _entries = [];

    /// <summary>One entry for each key, so an object under two interfaces is listed twice.</summary>
    public IEnumerable<T?> Values => _entries.Values;

    /// <summary>Each object once, at its first place: the order in which all of them are visited.</summary>
    public IEnumerable<T> Distinct => _entries.Values.OfType<T>().Distinct<T>(ReferenceEqualityComparer.Instance);

    public void Add<TKey>(T? value)
        where TKey : class => Add(typeof(TKey), value);

    public void Add(Type key, T? value)
    {
        CheckInterface(key);
        if (!_entries.TryAdd(key, value))
        {
            throw new InvalidOperationException("Key already exists in dictionary");
        }
    }

    public TKey Get<TKey>()
        where TKey : class
    {
        CheckInterface(typeof(TKey));
        if (!_entries.TryGetValue(typeof(TKey), out var value))
        {
            throw new KeyNotFoundException("key in strict dictionary does not exist");
        }

        return (TKey)(object)value!;
    }

    /// <summary>The same for what a game can do without: null when nothing is registered under that interface.</summary>
    public TKey? Find<TKey>()
        where TKey : class => Find(typeof(TKey)) as TKey;

    /// <inheritdoc cref="Find{TKey}"/>
    public T? Find(Type key) => _entries.GetValueOrDefault(key);

    /// <summary>Registers another object under an interface. Those who have asked for the old one keep it.</summary>
    public void Replace<TKey>(T? value)
        where TKey : class
    {
        CheckInterface(typeof(TKey));
        if (!_entries.ContainsKey(typeof(TKey)))
        {
            throw new KeyNotFoundException("Key does not exists in dictionary");
        }

        _entries[typeof(TKey)] = value;
    }

    public void Clear() => _entries.Clear();

    private static void CheckInterface(Type key)
    {
        if (!key.IsInterface)
        {
            throw new ArgumentException("Key is not an interface");
        }
    }
}
