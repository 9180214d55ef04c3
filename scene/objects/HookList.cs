namespace Scene.Objects;

/// <summary>Components that want the same call each step. They may come and go while it runs.</summary>
internal sealed class HookList
{
    private readonly List<Component?> _components = [];
    private readonly Dictionary<Component, int> _places = [];
    private int _gaps;
    private bool _isRunning;

    public void Add(Component component)
    {
        _places[component] = _components.Count;
        _components.Add(component);
    }

    public void Remove(Component component)
    {
        if (_places.Remove(component, out var place))
        {
            _components[place] = null;
            _gaps++;
        }
    }

    public void Run(FailureLog failures, Action<Component> call)
    {
        Close();
        _isRunning = true;

        // What is added meanwhile waits for the next step.
        var count = _components.Count;
        for (var i = 0; i < count; i++)
        {
            if (_components[i] is not { IsDestroyed: false } component)
            {
                continue;
            }

            try
            {
                call(component);
            }
            catch (Exception failure)
            {
                failures.Report($"{component.Name}/{component.GetType().Name}", failure);
            }
        }

        _isRunning = false;
    }

    private void Close()
    {
        if (_gaps == 0 || _isRunning)
        {
            return;
        }

        _components.RemoveAll(component => component is null);
        _gaps = 0;
        for (var i = 0; i < _components.Count; i++)
        {
            _places[_components[i]!] = i;
        }
    }
}
