using Client.Core;
using Client.Core.Flows;
using Client.Core.Storage;

namespace Client.Start;

/// <summary>Fills the records with what this computer knows.</summary>
public sealed class SetupGameStepFlow : SequenceFlow
{
    public SetupGameStepFlow(BaseClient client)
        : base(client)
    {
        var storage = client.Services.Get<ILocalStorageService>();
        AddNext(storage.LoadGeneralFile, "LoadGeneralFile");
        AddNext(storage.InitializeLocalStorageRecords, "Load Locals");
        AddNext(client.Modules.Get<ILocalConfigurationModule>().LoadLocalConfigurations, "LoadLocalConfigurations");
    }
}
