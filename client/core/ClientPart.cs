namespace Client.Core;

/// <summary>
/// What a client is made of: modules, factories, flows, and the classes that a module leaves some of its work to. Its
/// <see cref="NeighbourAttribute"/> fields are filled wherever it is created: at once, or, for what is created together with the root
/// object, when that one starts.
/// </summary>
public abstract class ClientPart
{
    protected readonly BaseClient _client;

    protected ClientPart(BaseClient client)
    {
        _client = client;
        client.Introduce(this);
    }
}
