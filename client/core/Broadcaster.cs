using Scene;

namespace Client.Core;

public interface IBroadcaster
{
    void Add<TEvent>(Action<TEvent> listener);

    void Remove<TEvent>(Action<TEvent> listener);

    void Broadcast<TEvent>(TEvent message);
}

/// <summary>A listener on behalf of another object, which is named when it fails.</summary>
public interface IListenerOf
{
    object Owner { get; }
}

/// <summary>A module's own event bus. Events go by their exact type, at once, to the listeners in the order in which they came.</summary>
public sealed class Broadcaster(FailureLog failures) : IBroadcaster
{
    private readonly Dictionary<Type, object> _eventsDictionary = [];

    /// <summary>How many listen. A view that is gone and still counts keeps a dead screen alive.</summary>
    public int ListenerCount => _eventsDictionary.Values.Sum(listeners => ((System.Collections.ICollection)listeners).Count);

    public void Add<TEvent>(Action<TEvent> listener)
    {
        if (Find<TEvent>() is not { } listeners)
        {
            _eventsDictionary.Add(typeof(TEvent), listeners = []);
        }

        listeners.Add(listener);
    }

    public void Remove<TEvent>(Action<TEvent> listener) => Find<TEvent>()?.Remove(listener);

    public void Broadcast<TEvent>(TEvent message)
    {
        if (Find<TEvent>() is not { } listeners)
        {
            return;
        }

        // Listeners may be removed meanwhile, so several are called from a copy. A single one needs none, and what it adds hears this
        // event, too.
        var called = listeners.Count > 1 ? [.. listeners] : listeners;
        for (var i = 0; i < called.Count; i++)
        {
            var listener = called[i];
            try
            {
                listener(message);
            }
            catch (Exception failure)
            {
                var owner = listener.Target is IListenerOf ear ? ear.Owner : listener.Target;
                failures.Report($"{typeof(TEvent).Name} in {owner?.GetType().Name}", failure);
            }
        }
    }

    private List<Action<TEvent>>? Find<TEvent>() => (List<Action<TEvent>>?)_eventsDictionary.GetValueOrDefault(typeof(TEvent));
}

/// <summary>The same for events that are no more than a name.</summary>
public sealed class EnumBroadcaster<TEnum>(FailureLog failures)
    where TEnum : struct, Enum
{
    private readonly Dictionary<TEnum, List<Action>> _listeners = [];

    public void Add(TEnum value, Action listener)
    {
        if (!_listeners.TryGetValue(value, out var listeners))
        {
            _listeners.Add(value, listeners = []);
        }

        listeners.Add(listener);
    }

    public void Remove(TEnum value, Action listener) => _listeners.GetValueOrDefault(value)?.Remove(listener);

    public void Broadcast(TEnum value)
    {
        var listeners = _listeners.GetValueOrDefault(value);
        for (var i = 0; i < listeners?.Count; i++)
        {
            try
            {
                listeners[i]();
            }
            catch (Exception failure)
            {
                failures.Report(value.ToString(), failure);
            }
        }
    }
}
