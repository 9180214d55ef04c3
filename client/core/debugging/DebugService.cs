/*
 * Describes the entries of a debug panel as records and collects them in one list, in the order in
 * which they were added. The Add methods wrap their arguments in the matching record, and a panel
 * reads the result through DebugAssetsData. The callbacks are stored here and not called. Entries
 * are not removed or replaced, so adding the same one twice lists it twice.
 */
namespace Client.Core.Debugging;

/// <summary>An entry of the debug panel.</summary>
/// <param name="Sender">The part of the client that added it.</param>
public abstract record BaseDebugAssetData(string Sender);

public sealed record DebugButtonAssetData(string Sender, string Text, Action OnClick) : BaseDebugAssetData(Sender);

public record DebugLabelAssetData(string Sender, string Text) : BaseDebugAssetData(Sender)
{
    /// <summary>
    /// Made once per label, and part of record equality: two labels with the same sender and text
    /// still differ. A copy made with a with expression keeps the ID.
    /// </summary>
    public string ID { get; } = Guid.NewGuid().ToString();
}

/// <summary>A label for lines of a log.</summary>
public sealed record DebugLogLabelAssetData(string Sender, string Text) : DebugLabelAssetData(Sender, Text);

public sealed record DebugSliderAssetData(
    string Sender, string Text, Action<float> OnValueChange, float Value, float MinValue, float MaxValue)
    : BaseDebugAssetData(Sender);

public sealed record DebugInputAssetData(string Sender, string TextValue, Action<string> OnValueChange) : BaseDebugAssetData(Sender)
{
    /// <summary>
    /// AddInput does not return this ID, so it has to be read from the entry itself.
    /// </summary>
    public string ID { get; } = Guid.NewGuid().ToString();
}

public sealed record DebugToggleAssetData(string Sender, string Text, Action<bool> OnValueChanged, bool DefaultValue)
    : BaseDebugAssetData(Sender);

public sealed record DebugSelectDropdownData(string Sender, IReadOnlyList<string> OptionData, Action<string> OnValueChanged)
    : BaseDebugAssetData(Sender);

/// <summary>Collects what a debug panel shall show. No panel asks for it yet, so it is not registered.</summary>
public sealed class DebugService(InterfaceDictionary<BaseService> services) : BaseService(services)
{
    private readonly List<BaseDebugAssetData> _entries = [];

    /// <summary>
    /// A live view of the list and not a copy: entries added later show up in it, and adding one
    /// during a foreach over it makes that loop throw.
    /// </summary>
    public IReadOnlyList<BaseDebugAssetData> DebugAssetsData => _entries;

    public void AddButton(string sender, string text, Action onClick) => _entries.Add(new DebugButtonAssetData(sender, text, onClick));

    public string AddLabel(string sender, string text) => Add(new DebugLabelAssetData(sender, text));

    /// <summary>
    /// Kept in the list as its own type, so that a panel can tell log lines from plain labels by a
    /// type check.
    /// </summary>
    public string AddLogLabel(string sender, string text) => Add(new DebugLogLabelAssetData(sender, text));

    public void AddSlider(string sender, string name, Action<float> onValueChange, float value, float minimum, float maximum) =>
        _entries.Add(new DebugSliderAssetData(sender, name, onValueChange, value, minimum, maximum));

    public void AddInput(string sender, string text, Action<string> onValueChange) =>
        _entries.Add(new DebugInputAssetData(sender, text, onValueChange));

    public void AddToggle(string sender, string text, Action<bool> onValueChange, bool defaultValue) =>
        _entries.Add(new DebugToggleAssetData(sender, text, onValueChange, defaultValue));

    public void AddDropDown(string sender, IReadOnlyList<string> options, Action<string> onValueChange) =>
        _entries.Add(new DebugSelectDropdownData(sender, options, onValueChange));

    /// <summary>
    /// Shared by both kinds of label; hands back the ID by which the caller can find its entry
    /// again.
    /// </summary>
    private string Add(DebugLabelAssetData label)
    {
        _entries.Add(label);
        return label.ID;
    }
}
