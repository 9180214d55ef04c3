namespace Client.Core;

/// <summary>
/// Puts a service, module, controller or factory into the client's registries. <see cref="RegistrationOrder"/> says at which place.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public abstract class RegisteredAsAttribute(Type key) : Attribute
{
    public Type Key { get; } = key;
}

/// <typeparam name="TInterface">The interface by which others find it.</typeparam>
public sealed class RegisteredAsAttribute<TInterface>() : RegisteredAsAttribute(typeof(TInterface))
    where TInterface : class;
