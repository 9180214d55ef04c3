using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.Serialization;

namespace Engine.Json;

/// <summary>The wire string of an enumeration value is its <see cref="EnumMemberAttribute"/>; without one, the member's name.</summary>
public static class EnumExtensions
{
    private static readonly ConcurrentDictionary<Type, WireNames> Names = new();

    public static string GetMemberValue(this Enum value) =>
        Of(value.GetType()).ByValue.TryGetValue(value, out var name) ? name : value.ToString();

    /// <summary>The value with exactly this wire string, or null.</summary>
    public static object? FromMemberValue(Type enumType, string? text) =>
        text is not null && Of(enumType).ByName.TryGetValue(text, out var value) ? value : null;

    /// <summary>Every wire string with its value.</summary>
    public static IReadOnlyDictionary<string, Enum> GetEnumMemberValues(Type enumType) => Of(enumType).ByName;

    public static string ListToString<T>(this IEnumerable<T> values)
        where T : struct, Enum => string.Join(",", values);

    private static WireNames Of(Type enumType) => Names.GetOrAdd(enumType, type =>
    {
        var names = new WireNames([], []);
        foreach (Enum value in Enum.GetValues(type))
        {
            var member = type.GetField(value.ToString())!;
            var name = member.GetCustomAttribute<EnumMemberAttribute>()?.Value ?? member.Name;
            names.ByName[name] = value;
            names.ByValue[value] = name;
        }

        return names;
    });

    private sealed record WireNames(Dictionary<string, Enum> ByName, Dictionary<Enum, string> ByValue);
}
