/*
 * Loads the general file, then initialises the local storage records, and last loads the local
 * configurations. StartGameFlow runs it after OpenGameStepFlow and before the session is created.
 */
using Client.Core;
using Client.Core.Flows;
using Client.Core.Storage;

namespace Client.Start;

/// <summary>Fills the records with what this computer knows.</summary>
public sealed class SetupGameStepFlow : SequenceFlow
{
    [Neighbour] private readonly ILocalStorageService _storage = null!;
    [Neighbour] private readonly ILocalConfigurationModule _configurations = null!;

    public SetupGameStepFlow(BaseClient client)
        : base(client)
    {
        AddNext(_storage.LoadGeneralFile, "LoadGeneralFile");
        AddNext(_storage.InitializeLocalStorageRecords, "Load Locals");
        AddNext(_configurations.LoadLocalConfigurations, "LoadLocalConfigurations");
    }
}
