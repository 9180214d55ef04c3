using System.Numerics;
using Scene.Objects;

namespace Scene.Animation;

/// <summary>Finds the property that a track names: first on the object's components, then on its transform.</summary>
public static class PropertyBinder
{
    public static AnimatedProperty? Find(SceneObject place, string name)
    {
        foreach (var component in place.Components)
        {
            if (component is IPropertySource source && source.Property(name) is { } property)
            {
                return property;
            }
        }

        var transform = place.Transform;
        return name switch
        {
            "scale" => new(() => transform.LocalScale.X, value => transform.LocalScale = new Vector3(value)),
            "scaleX" => new(() => transform.LocalScale.X, value => transform.LocalScale = transform.LocalScale with { X = value }),
            "scaleY" => new(() => transform.LocalScale.Y, value => transform.LocalScale = transform.LocalScale with { Y = value }),
            "x" => new(() => transform.LocalPosition.X, value => transform.LocalPosition = transform.LocalPosition with { X = value }),
            "y" => new(() => transform.LocalPosition.Y, value => transform.LocalPosition = transform.LocalPosition with { Y = value }),
            "z" => new(() => transform.LocalPosition.Z, value => transform.LocalPosition = transform.LocalPosition with { Z = value }),
            "yaw" => new(() => Turn.Heading(transform.LocalRotation), value => transform.LocalRotation = Turn.Euler(0f, value, 0f)),
            "active" => new(() => place.IsActive ? 1f : 0f, value => place.SetActive(value >= 0.5f)),
            _ => null,
        };
    }
}
