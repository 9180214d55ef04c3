using Client.Core.Records;

namespace Client.Core.Storage;

public interface ILocalConfigurationModule
{
    Task LoadLocalConfigurations();
}

public sealed class LocalConfigurationData : BaseDataRecord
{
    public const string LocalConfigurationsName = "Local Configurations Collection";

    public override string GetJSONName() => "configurations";
}

/// <summary>Fills records from the shipped content, just as if the server had sent them.</summary>
[RegisteredAs<ILocalConfigurationModule>]
public sealed class LocalConfigurationModule(BaseClient client) : BaseModule<LocalConfigurationData>(client), ILocalConfigurationModule
{
    public async Task LoadLocalConfigurations()
    {
        const string Name = LocalConfigurationData.LocalConfigurationsName;
        var collection = await _assetService.LoadAsset<LocalConfigurationsCollection>(Name)
            ?? throw new FileNotFoundException($"There is no '{Name}' in the content.");
        _client.Services.Get<IDataRecordsServiceSetter>().SetRecords(collection.Configurations);
    }
}
