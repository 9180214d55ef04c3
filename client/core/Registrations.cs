using System.Reflection;

namespace Client.Core;

/// <summary>One place in a registry: the interface, and the class that serves it.</summary>
internal sealed record Registration(Type Key, Type Implementation);

/// <summary>All classes that carry a <see cref="RegisteredAsAttribute"/>, by what they derive from and in their order.</summary>
internal static class Registrations
{
    /// <param name="order">The names of the interfaces, first to last.</param>
    public static IReadOnlyList<Registration> Of<T>(IReadOnlyList<string> order)
    {
        var found = ClientTypes.Concrete<T>()
            .SelectMany(type => type.GetCustomAttributes<RegisteredAsAttribute>()
                .Select(attribute => new Registration(attribute.Key, type)))
            .ToLookup(registration => registration.Key.Name);

        var unknown = found.FirstOrDefault(registrations => !order.Contains(registrations.Key));
        if (unknown != null)
        {
            throw new InvalidOperationException($"{unknown.Key} has no place in {nameof(RegistrationOrder)}.");
        }

        return [.. order.SelectMany(name => found[name])];
    }
}
