namespace Client.Core;

/// <summary>
/// Marks a field of a <see cref="ClientPart"/> that is filled with what is registered under the field's interface: a module, a service, a
/// controller or a factory.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NeighbourAttribute : Attribute;
