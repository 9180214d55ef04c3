using Scene.Objects;

namespace Scene.Widgets;

/// <summary>
/// The looks of one element, by name: which of its parts are seen, how they are painted, what they say. Its view's file describes them,
/// and code says which one holds.
/// </summary>
public sealed class States : Component
{
    private readonly Dictionary<string, IReadOnlyList<Change>> _changes = new(StringComparer.Ordinal);
    private Func<string, Exception>? _fail;

    public string? Current { get; private set; }

    /// <summary>In the order of the file.</summary>
    public IEnumerable<string> Names => _changes.Keys;

    /// <summary>The state that is called like the value: "InProgress" is "inProgress".</summary>
    public void Show<T>(T state)
        where T : struct, Enum
    {
        var name = state.ToString();
        Show(char.ToLowerInvariant(name[0]) + name[1..]);
    }

    public void Show(string state)
    {
        if (state == Current)
        {
            return;
        }

        if (_changes.TryGetValue(state, out var changes))
        {
            Current = state;
            foreach (var change in changes)
            {
                change.Apply();
            }
        }
        else if (_fail is not null)
        {
            throw _fail($"'{Name}' has no state '{state}'; there are {string.Join(", ", Names)}.");
        }
    }

    /// <summary>Turns the colours that the states give, for a paint that covers the whole view.</summary>
    public void TurnColors(Func<Color, Color> turn)
    {
        foreach (var change in _changes.Values.SelectMany(changes => changes))
        {
            change.Value = change.Value switch
            {
                Color color => turn(color),
                Paint paint => new Paint(turn(paint.Top), turn(paint.Bottom)),
                Look look => look with { Face = new Paint(turn(look.Face.Top), turn(look.Face.Bottom)) },
                var other => other,
            };
        }
    }

    internal void Describe(string state, IReadOnlyList<Change> changes) => _changes.Add(state, changes);

    /// <param name="fail">Makes an error that names the file and line in which the states stand.</param>
    internal void ReportWith(Func<string, Exception> fail) => _fail = fail;

    /// <summary>What a state makes of one trait of one object.</summary>
    internal sealed class Change(Trait trait, SceneObject owner, object? value)
    {
        public object? Value { get; set; } = value;

        public void Apply() => trait.Write(owner, Value);
    }
}
