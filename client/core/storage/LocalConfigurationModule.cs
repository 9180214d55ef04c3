using Client.Core.Records;

namespace Client.Core.Storage;

public interface ILocalConfigurationModule
{
    Task LoadLocalConfigurations();
}

public sealed class LocalConfigurationData : BaseDataRecord
{
    public string LocalConfigurationsName { get; } = "Local Configurations Collection";

    public LocalConfigurationsCollection? Collection { get; set; }

    public override string GetJSONName() => "configurations";
}

/// <summary>Fills records from the shipped content, just as if the server had sent them.</summary>
[RegisteredAs<ILocalConfigurationModule>]
public sealed class LocalConfigurationModule(BaseClient client) : BaseModule<LocalConfigurationData>(client), ILocalConfigurationModule
{
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;

    public async Task LoadLocalConfigurations()
    {
        _moduleData.Collection = await _assetService.NeedAsset<LocalConfigurationsCollection>(_moduleData.LocalConfigurationsName);
        _records.SetRecords(_moduleData.Collection.Configurations.Select(configuration => configuration.DataRecord));
    }
}
