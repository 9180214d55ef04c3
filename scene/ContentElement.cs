using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Scene;

/// <summary>
/// One element of an XML file that reports what its reader did not ask for: a misspelt attribute is an error with its line, not a silent
/// default.
/// </summary>
public sealed class ContentElement
{
    private readonly XElement _element;
    private readonly HashSet<string> _asked = new(StringComparer.Ordinal);

    public ContentElement(string file, XElement element)
    {
        File = file;
        _element = element;
    }

    public string File { get; }

    public string Name => _element.Name.LocalName;

    public IEnumerable<ContentElement> Children => _element.Elements().Select(child => new ContentElement(File, child));

    public static ContentElement Parse(string file, string text) => new(file, ParseXml(file, text));

    /// <summary>The bare XML, for those who change it before they read it.</summary>
    public static XElement ParseXml(string file, string text)
    {
        try
        {
            return XElement.Parse(text, LoadOptions.SetLineInfo);
        }
        catch (XmlException failure)
        {
            throw new ContentException(file, failure.LineNumber, failure.Message, failure);
        }
    }

    public string? Text(string attribute)
    {
        _asked.Add(attribute);
        return _element.Attribute(attribute)?.Value;
    }

    public string Text(string attribute, string otherwise) => Text(attribute) ?? otherwise;

    public string Need(string attribute) => Text(attribute) ?? throw Fail($"<{Name}> needs '{attribute}'.");

    public float? Number(string attribute) => Text(attribute) is { } text ? ToNumber(attribute, text) : null;

    public float Number(string attribute, float otherwise) => Number(attribute) ?? otherwise;

    public bool Flag(string attribute, bool otherwise = false) => Text(attribute) switch
    {
        null => otherwise,
        "true" => true,
        "false" => false,
        var text => throw Fail($"'{attribute}' is '{text}'; it can be true or false."),
    };

    public T Choice<T>(string attribute, T otherwise)
        where T : struct, Enum
    {
        if (Text(attribute) is not { } text)
        {
            return otherwise;
        }

        // Numbers are valid text for an enumeration, but in a view they are always a mistake.
        return Enum.TryParse<T>(text, ignoreCase: true, out var value) && !char.IsAsciiDigit(text[0]) && text[0] != '-'
            ? value
            : throw Fail($"'{attribute}' is '{text}'; it can be {string.Join(", ", Enum.GetNames<T>())}.");
    }

    /// <summary>Call it once everything has been read.</summary>
    public void Close()
    {
        foreach (var attribute in _element.Attributes())
        {
            if (!_asked.Contains(attribute.Name.LocalName))
            {
                throw ContentException.At(File, attribute, $"<{Name}> knows no '{attribute.Name.LocalName}'.");
            }
        }
    }

    /// <summary>For what has already been taken from the attribute.</summary>
    public float ToNumber(string attribute, string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Fail($"'{attribute}' is '{text}', which is no number.");

    public ContentException Fail(string message) => ContentException.At(File, _element, message);
}
