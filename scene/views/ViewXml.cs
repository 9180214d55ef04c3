using System.Text.RegularExpressions;
using System.Xml.Linq;
using Scene.Widgets;

namespace Scene.Views;

/// <summary>
/// Turns what an author writes into plain elements: a part of the theme becomes what it is made of, and each element gets the
/// attributes of its styles that it does not have itself.
/// </summary>
internal sealed class ViewXml(Theme theme, string file, bool withSamples)
{
    // A part that contains itself would never end.
    private const int DeepestPart = 12;

    private static readonly Regex Place = new(@"\{([a-zA-Z]+)\}", RegexOptions.Compiled);

    private readonly Dictionary<string, XElement> _ownParts = new(StringComparer.Ordinal);

    /// <summary>Parts that stand in the view's own file are known only there.</summary>
    public void TakeParts(XElement view)
    {
        foreach (var part in view.Elements("part").ToArray())
        {
            var name = part.Attribute("name")?.Value ?? throw ContentException.At(file, part, "A part needs a 'name'.");
            if (theme.Part(name) is not null || !_ownParts.TryAdd(name, part))
            {
                throw ContentException.At(file, part, $"There is a part '{name}' already.");
            }

            part.Remove();
        }
    }

    public void Expand(XElement element, int depth = 0)
    {
        if (depth > DeepestPart)
        {
            throw ContentException.At(file, element, $"<{element.Name.LocalName}> contains itself.");
        }

        if ((_ownParts.GetValueOrDefault(element.Name.LocalName) ?? theme.Part(element.Name.LocalName)) is { } part)
        {
            ReplaceByPart(element, part);
            Expand(element, depth + 1);
            return;
        }

        ApplyStyles(element);
        foreach (var child in element.Elements().ToArray())
        {
            if (!withSamples && IsSample(child))
            {
                child.Remove();
            }
            else
            {
                Expand(child, depth);
            }
        }
    }

    /// <summary>
    /// The element becomes the part's only child. Attributes that the part declares fill its {places}; all others go to that child.
    /// What the element holds takes the place of the part's content element, or comes last. A sample stands for the part's text or, if
    /// it has none, for its value, and stays a sample there.
    /// </summary>
    private void ReplaceByPart(XElement element, XElement part)
    {
        if (part.Elements().Count() != 1)
        {
            throw ContentException.At(file, element, $"The part '{element.Name.LocalName}' must be made of one element.");
        }

        var values = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (var declared in part.Attributes().Where(attribute => attribute.Name.LocalName != "name"))
        {
            values[declared.Name.LocalName] = element.Attribute(declared.Name)?.Value ?? declared.Value;
        }

        var sampled = part.Attribute("text") is not null ? "text" : "value";
        var sample = values.ContainsKey(sampled) && element.Attribute("sample") is { Value: not "true" } given ? given : null;
        var body = new XElement(part.Elements().First());
        foreach (var attribute in body.DescendantsAndSelf().Attributes().ToArray())
        {
            FillPlaces(attribute, values, sampled, sample?.Value);
        }

        var conditions = body.Descendants().Where(inner => inner.Attribute("if") is not null || inner.Attribute("unless") is not null);
        foreach (var condition in conditions.ToArray())
        {
            Decide(condition);
        }

        var own = element.Elements().ToArray();
        own.Remove();
        if (body.Descendants("content").FirstOrDefault() is { } slot)
        {
            slot.ReplaceWith(own);
        }
        else
        {
            body.Add(own);
        }

        var others = element.Attributes()
            .Where(attribute => attribute != sample && !values.ContainsKey(attribute.Name.LocalName))
            .ToArray();
        element.Name = body.Name;
        element.ReplaceAttributes([.. body.Attributes().Where(attribute => others.All(other => other.Name != attribute.Name)), .. others]);
        element.Add(body.Elements());
    }

    private static bool IsSample(XElement element) =>
        (element.Attribute("sample") is { Value: "true" } && element.Attribute("item") is null)
        || element.Name.LocalName is nameof(Sample) or nameof(SamplePose);

    private static void FillPlaces(XAttribute attribute, Dictionary<string, string> values, string sampled, string? sample)
    {
        var isCondition = attribute.Name.LocalName is "if" or "unless";
        var value = Fill(attribute.Value, values);
        if (sample is not null && attribute.Value.Contains($"{{{sampled}}}", StringComparison.Ordinal))
        {
            var shown = Fill(attribute.Value, new Dictionary<string, string>(values) { [sampled] = sample });
            if (isCondition || attribute.Name == "sample")
            {
                value = shown;
            }
            else
            {
                attribute.Parent!.SetAttributeValue("sample", shown);
            }
        }

        // An empty place means that the attribute was not asked for: then the element does without it.
        if (value.Length == 0 && attribute.Value.Length > 0 && !isCondition)
        {
            attribute.Remove();
        }
        else
        {
            attribute.Value = value;
        }
    }

    private static string Fill(string text, Dictionary<string, string> values) =>
        Place.Replace(text, match => values.GetValueOrDefault(match.Groups[1].Value, match.Value));

    /// <summary>Inside a part, if="{icon}" keeps an element only when that place was filled, and unless="{icon}" when it was not.</summary>
    private static void Decide(XElement element)
    {
        var isMissing = element.Attribute("if") is { Value: "" };
        var isUnwanted = element.Attribute("unless") is { Value.Length: > 0 };
        if (isMissing || isUnwanted)
        {
            element.Remove();
            return;
        }

        element.Attribute("if")?.Remove();
        element.Attribute("unless")?.Remove();
    }

    private void ApplyStyles(XElement element)
    {
        var names = element.Attribute("style")?.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        foreach (var name in names)
        {
            Apply(element, theme.Style(name) ?? throw ContentException.At(file, element, $"There is no style '{name}'."), depth: 0);
        }

        element.Attribute("style")?.Remove();

        if (theme.Element(element.Name.LocalName) is { } common)
        {
            Apply(element, common, depth: 0);
        }
    }

    private void Apply(XElement element, XElement style, int depth)
    {
        foreach (var attribute in style.Attributes())
        {
            if (attribute.Name.LocalName is not ("name" or "base") && element.Attribute(attribute.Name) is null)
            {
                element.Add(new XAttribute(attribute));
            }
        }

        if (style.Attribute("base")?.Value is { } below)
        {
            if (depth > DeepestPart || theme.Style(below) is not { } next)
            {
                var name = style.Attribute("name")?.Value;
                throw ContentException.At(file, element, $"The style '{name}' stands on '{below}', which is no style.");
            }

            Apply(element, next, depth + 1);
        }
    }
}
