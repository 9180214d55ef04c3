using System.Collections.Concurrent;
using System.Reflection;

namespace Client.Core;

/// <summary>Introduces the parts of a client to one another.</summary>
internal static class Neighbours
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, (FieldInfo Field, bool IsOptional)[]> Known = new();

    /// <summary>Fills all fields of an object that carry <see cref="NeighbourAttribute"/>.</summary>
    public static void Introduce(object newcomer, BaseClient client)
    {
        foreach (var (field, isOptional) in Known.GetOrAdd(newcomer.GetType(), FieldsOf))
        {
            var neighbour = Find(field.FieldType, client);
            if (neighbour is null && !isOptional)
            {
                throw new InvalidOperationException(
                    $"Nobody serves {field.FieldType.Name}, which {newcomer.GetType().Name} needs as its {field.Name}.");
            }

            field.SetValue(newcomer, neighbour);
        }
    }

    private static object? Find(Type key, BaseClient client) =>
        client.Modules.Find(key) ?? client.Services.Find(key) ?? client.Controllers.Find(key) ?? (object?)client.Factories.Find(key);

    private static (FieldInfo Field, bool IsOptional)[] FieldsOf(Type type)
    {
        var nullability = new NullabilityInfoContext();
        var fields = new List<(FieldInfo, bool)>();
        for (var current = type; current is not null; current = current.BaseType)
        {
            fields.AddRange(current.GetFields(Own)
                .Where(field => field.IsDefined(typeof(NeighbourAttribute)))
                .Select(field => (field, nullability.Create(field).ReadState == NullabilityState.Nullable)));
        }

        return [.. fields];
    }
}
