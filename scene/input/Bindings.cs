using Scene.Assets;

namespace Scene.Input;

/// <summary>Which keys and pad buttons do what. Signs on the screen are written from it, so they are always true.</summary>
public sealed class Bindings : IAsset<Bindings>
{
    public const string Submit = "submit";
    public const string Back = "back";

    private readonly Dictionary<string, Binding> _actions = new(StringComparer.Ordinal);

    private Bindings()
    {
    }

    public static string Folder => "input";

    public static string Extension => ".xml";

    public IReadOnlyCollection<string> Actions => _actions.Keys;

    public static Bindings Read(AssetFile file)
    {
        var bindings = new Bindings();
        var root = file.ReadXml();
        root.Close();
        foreach (var element in root.Children)
        {
            var binding = new Binding(element.Choice("key", Key.None), element.Choice("pad", PadButton.None));
            if (!bindings._actions.TryAdd(element.Need("name"), binding))
            {
                throw element.Fail($"'{element.Need("name")}' is bound twice.");
            }

            element.Close();
        }

        return bindings;
    }

    public Key KeyOf(string action) => _actions.GetValueOrDefault(action)?.Key ?? Key.None;

    public PadButton ButtonOf(string action) => _actions.GetValueOrDefault(action)?.Button ?? PadButton.None;

    /// <summary>What the player reads on the key or the pad button.</summary>
    public string SignOf(string action, Device device) => _actions.GetValueOrDefault(action) switch
    {
        null => string.Empty,
        var binding when device == Device.Gamepad => Name(binding.Button),
        var binding => Name(binding.Key),
    };

    private static string Name(Key key) => key switch
    {
        Key.None => string.Empty,
        Key.Escape => "Esc",
        >= Key.Digit0 and <= Key.Digit9 => ((char)key).ToString(),
        _ => key.ToString(),
    };

    private static string Name(PadButton button) => button switch
    {
        PadButton.None => string.Empty,
        PadButton.North => "Y",
        PadButton.East => "B",
        PadButton.South => "A",
        PadButton.West => "X",
        PadButton.LeftShoulder => "LB",
        PadButton.RightShoulder => "RB",
        PadButton.LeftTrigger => "LT",
        PadButton.RightTrigger => "RT",
        _ => button.ToString(),
    };

    private sealed record Binding(Key Key, PadButton Button);
}
