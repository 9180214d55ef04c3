namespace Client.Core;

/// <summary>The client's own classes, looked up once for the whole program.</summary>
internal static class ClientTypes
{
    private static readonly Type[] Classes =
        [
            .. typeof(ClientTypes).Assembly.GetTypes()
                .Where(type => type is { IsClass: true, IsAbstract: false, IsGenericTypeDefinition: false }),
        ];

    public static IEnumerable<Type> Concrete<T>() => Classes.Where(type => type.IsAssignableTo(typeof(T)));
}
