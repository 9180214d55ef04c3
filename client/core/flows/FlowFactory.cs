/*
 * Builds flows by reflection, so that callers name a flow type and its own arguments while the
 * client is put in front of them.
 */
using System.Reflection;

namespace Client.Core.Flows;

public interface IFlowFactory : IFactory
{
    /// <summary>Builds a flow from the root object and the given arguments.</summary>
    TFlow Create<TFlow>(params object?[] arguments)
        where TFlow : SequenceFlow;
}

public sealed class FlowFactory(BaseClient client) : BaseFactory(client), IFlowFactory
{
    public TFlow Create<TFlow>(params object?[] arguments)
        where TFlow : SequenceFlow
    {
        // Chosen by parameter count, one more than the arguments for the client: Create with two
        // arguments looks for three parameters. The first match wins.
        var constructor = typeof(TFlow).GetConstructors().FirstOrDefault(candidate => Suits(candidate, arguments.Length + 1))
            ?? throw new MissingMethodException($"No suitable constructor found for {typeof(TFlow).Name}");

        // DoNotWrapExceptions lets a constructor's exception through as it is, not inside a
        // TargetInvocationException.
        return (TFlow)constructor.Invoke(BindingFlags.DoNotWrapExceptions, binder: null, [_client, .. arguments], culture: null);
    }

    /// <summary>
    /// The count is at least 1, so parameters[0] exists once the lengths agree.
    /// </summary>
    private bool Suits(ConstructorInfo constructor, int count) =>
        constructor.GetParameters() is var parameters
        && parameters.Length == count
        && parameters[0].ParameterType.IsInstanceOfType(_client);
}
