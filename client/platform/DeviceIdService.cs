using Client.Core;

namespace Client.Platform;

public interface IDeviceIdService
{
    string GetId();
}

/// <summary>Makes up an identifier for each installation: one of the computer itself would tell more than the game needs.</summary>
[RegisteredAs<IDeviceIdService>]
public sealed class DeviceIdService(BaseClient client) : BaseService(client.Services), IDeviceIdService
{
    private const string Key = "DeviceId";

    private string? _id;

    public string CurrentDeviceID => _id ??= ReadOrCreate();

    public string GetId() => CurrentDeviceID;

    private string ReadOrCreate()
    {
        if (!client.Preferences.HasKey(Key))
        {
            client.Preferences.SetString(Key, Guid.NewGuid().ToString());
            client.Preferences.Save();
        }

        return client.Preferences.GetString(Key);
    }
}
