namespace Scene.Animation;

/// <summary>A method that animators and views may call by its name, with no argument or one text, number or flag.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OperationAttribute : Attribute;
