namespace Scene.Views;

/// <summary>A value that the view's file may set with an attribute: "_countdownStart" is countdownStart="10".</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ViewSettingAttribute(string? name = null) : Attribute
{
    public string? Name { get; } = name;
}
