using System.Collections.Concurrent;
using System.Reflection;

namespace Client.Core;

/// <summary>Finds what the parts of a client need of one another.</summary>
internal static class Neighbours
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, FieldInfo[]> Known = new();

    /// <summary>Fills all fields of a part that carry <see cref="NeighbourAttribute"/>.</summary>
    public static void Fill(ClientPart part, BaseClient client)
    {
        foreach (var field in Known.GetOrAdd(part.GetType(), FieldsOf))
        {
            field.SetValue(part, Find(field.FieldType, client) ?? throw new InvalidOperationException(
                $"Nothing is registered as {field.FieldType.Name}, which {part.GetType().Name} needs as its {field.Name}."));
        }
    }

    private static object? Find(Type key, BaseClient client) =>
        client.Modules.Find(key) ?? client.Services.Find(key) ?? client.Controllers.Find(key) ?? (object?)client.Factories.Find(key);

    private static FieldInfo[] FieldsOf(Type type)
    {
        var fields = new List<FieldInfo>();
        for (var current = type; current is not null; current = current.BaseType)
        {
            fields.AddRange(current.GetFields(Own).Where(field => field.IsDefined(typeof(NeighbourAttribute))));
        }

        return [.. fields];
    }
}
