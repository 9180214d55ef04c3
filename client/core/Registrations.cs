using System.Reflection;

namespace Client.Core;

/// <summary>One place in a registry: the interface, and the class that serves it.</summary>
internal sealed record Registration(Type Key, Type Implementation);

/// <summary>All classes that carry a <see cref="RegisteredAsAttribute"/>, by what they derive from and in their order.</summary>
internal static class Registrations
{
    /// <param name="order">The names of the interfaces, first to last.</param>
    public static IReadOnlyList<Registration> Of<T>(IReadOnlyList<string> order) => InOrder(
        ClientTypes.Concrete<T>().SelectMany(type => type.GetCustomAttributes<RegisteredAsAttribute>()
            .Select(attribute => new Registration(attribute.Key, type))),
        registration => registration.Key.Name,
        order);

    /// <summary>Throws at the start for a class without a place in the order, and for a place without a class.</summary>
    public static IReadOnlyList<T> InOrder<T>(IEnumerable<T> all, Func<T, string> nameOf, IReadOnlyList<string> order)
    {
        var found = all.ToLookup(nameOf);
        var unmatched = found.Select(namesakes => namesakes.Key).ToHashSet();
        unmatched.SymmetricExceptWith(order);
        if (unmatched.Count > 0)
        {
            throw new InvalidOperationException(
                $"{string.Join(", ", unmatched)}: registered without a place in {nameof(RegistrationOrder)}, "
                + "or a place that nobody takes.");
        }

        return [.. order.SelectMany(name => found[name])];
    }
}
