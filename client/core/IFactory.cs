namespace Client.Core;

/// <summary>Marks what may stand in the registry of factories.</summary>
public interface IFactory;

public abstract class BaseFactory(BaseClient client) : ClientPart(client), IFactory;
