using Client.Core;
using Scene.Assets;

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
    // A file in the content's data, into which the build of a release writes its number.
    private const string BuildNumberName = "build_number";

    private readonly EnvironmentServiceData _data = new(
        client.Settings.ServerAddress.AbsoluteUri,
        int.TryParse(client.Settings.Content.Load<TextAsset>(BuildNumberName)?.Text, out var number) ? number : -1);

    public EnvironmentServiceData GetEnvironmentServiceData() => _data;
}
