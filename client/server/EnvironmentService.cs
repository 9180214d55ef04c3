using Client.Core;

namespace Client.Server;

public interface IEnvironmentService
{
    EnvironmentServiceData GetEnvironmentServiceData();
}

/// <param name="ServerAddress">The game server's endpoint.</param>
/// <param name="BuildNumber">-1 for a build that was made by hand.</param>
public sealed record EnvironmentServiceData(string ServerAddress, int BuildNumber);

[RegisteredAs<IEnvironmentService>]
public sealed class EnvironmentService(BaseClient client) : BaseService(client.Services), IEnvironmentService
{
    private readonly EnvironmentServiceData _data = new(client.Settings.ServerAddress.AbsoluteUri, client.Settings.BuildNumber);

    public EnvironmentServiceData GetEnvironmentServiceData() => _data;
}
