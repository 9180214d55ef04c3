using Scene.Objects;

namespace Scene.Views;

/// <summary>
/// What an author draws a view with until the game fills it: sample="true" for a whole element, anything else for the text, picture or
/// value that it shows.
/// </summary>
internal static class Samples
{
    private const string Attribute = "sample";

    /// <summary>Whether all of the element is one.</summary>
    public static bool IsOne(ContentElement element) => element.Text(Attribute) switch
    {
        null => false,
        "true" => true,
        _ when element.Name is "label" or "button" or "toggle" or "input" or "image" or "texture" or "figure" or "bar" or "slider" => false,
        _ => throw element.Fail($"'{Attribute}' on <{element.Name}> can only be true."),
    };

    /// <summary>What the element shows until the game fills it.</summary>
    public static string? Of(ContentElement element) => element.Text(Attribute) is { } text and not "true" ? text : null;

    public static T Choose<T>(Component shown, T sample, T otherwise) =>
        sample is not null && shown.World.Views.ShowsSamples ? sample : otherwise;
}
