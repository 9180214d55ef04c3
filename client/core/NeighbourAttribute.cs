namespace Client.Core;

/// <summary>
/// Marks a field that is filled with whoever serves its interface: another module, a service, a controller or a factory. Modules have
/// their neighbours from <see cref="BaseModule.OnInit"/> on, flows from their constructor on.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NeighbourAttribute : Attribute;
