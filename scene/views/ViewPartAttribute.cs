namespace Scene.Views;

/// <summary>
/// A field that the view's file fills with the part of the same name: "_timeLeft" is the element named "timeLeft". A part may be
/// missing only where the field's type says so with a question mark.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ViewPartAttribute(string? name = null) : Attribute
{
    public string? Name { get; } = name;
}
