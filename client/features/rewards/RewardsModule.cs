using Client.Core;
using Client.Core.Records;
using Client.Server;
using Client.Server.Payloads;

namespace Client.Features.Rewards;

/// <summary>The server's widgets for what was claimed last.</summary>
public sealed class RewardsData : BaseDataRecord
{
    public override IReadOnlyList<string> JsonAliases => ["prizes"];

    public override string GetJSONName() => "rewards";
}

[RegisteredAs<IRewardsModule>]
public sealed class RewardsModule(BaseClient client) : BaseModule<RewardsData>(client), IRewardsModule
{
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;

    public async Task<bool> ClaimRewards(RewardsClaimSettings settings)
    {
        var response = await _server.Send(new ServerRequest(settings.CustomClaimData ?? new ClaimRewardsPayloadData(settings.Signature)));
        if (!response.IsSuccess)
        {
            return false;
        }

        _records.SetRecords(response.Data.Records ?? []);
        settings.OnComplete?.Invoke();
        return true;
    }
}
