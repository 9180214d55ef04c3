using Client.Core;
using Client.Core.Controllers;
using Client.Core.Records;
using Client.Core.Tools;
using Client.Server;
using Client.Server.Payloads;

namespace Client.Features.Skills;

[RegisteredAs<ISkillsDataProvider>]
public sealed class SkillsDataProvider(BaseClient client) : BaseModule<SkillsDataRecord>(client), ISkillsDataProvider, IMatchStateController
{
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly ISessionModule _session = null!;

    public DetailedSkillData? GetSkillData(string? id) => id.IsNullOrEmpty() ? null : _moduleData.SortedSkills.GetValueOrDefault(id);

    public IReadOnlyList<DetailedSkillData> GetAllSkillData() => _moduleData.Skills;

    public Task MarkAsSeen(IEnumerable<string> skillIds) =>
        _server.Send(new ServerRequest(new MarkNewAsSeenPayloadData(
            _session.GetPlayerID(), MarkNewAsSeenPayloadData.InventoryItemsType, [.. skillIds])));

    /// <summary>One lost answer at the start is no reason to play all evening without skills.</summary>
    public Task OnMatchStateChanged(MatchState state) =>
        state == MatchState.MatchInit && _moduleData.SortedSkills.Count == 0 ? Load() : Task.CompletedTask;

    protected override Task OnGameLoadedAndInitialised() => Load();

    private async Task Load()
    {
        var response = await _server.Send(new ServerRequest(new GetSkillsPayloadData()));
        if (!response.IsSuccess)
        {
            return;
        }

        _records.SetRecords(response);
        _moduleData.SortedSkills.Clear();
        foreach (var skill in _moduleData.Skills)
        {
            _moduleData.SortedSkills.Add(skill.Id, skill);
        }
    }
}
