namespace Client.Core;

/// <summary>What stands in the registry of events controllers.</summary>
public abstract class BaseEventsController;
