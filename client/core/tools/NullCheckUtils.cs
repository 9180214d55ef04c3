/*
 * Wraps null tests as extension methods, which may be called on null itself; the attributes tell
 * the compiler when the value is not null afterwards.
 */
using System.Diagnostics.CodeAnalysis;

namespace Client.Core.Tools;

public static class NullCheckUtils
{
    public static bool IsNull<T>([NotNullWhen(false)] this T? value)
        where T : class => value is null;

    public static bool IsNotNull<T>([NotNullWhen(true)] this T? value)
        where T : class => value is not null;

    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IReadOnlyCollection<T>? collection) => collection is null or { Count: 0 };
}
