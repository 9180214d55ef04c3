namespace Scene.Animation;

/// <summary>A component with numbers that animators and tweens may move, such as "alpha" or "width".</summary>
public interface IPropertySource
{
    /// <summary>How to read and write a property, or none if the component has no such property.</summary>
    AnimatedProperty? Property(string name);
}

public sealed record AnimatedProperty(Func<float> Get, Action<float> Set);
