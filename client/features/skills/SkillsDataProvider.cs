using Client.Core;
using Client.Core.Records;
using Client.Server;
using Client.Server.Payloads;

namespace Client.Features.Skills;

[RegisteredAs<ISkillsDataProvider>]
public sealed class SkillsDataProvider(BaseClient client) : BaseModule<SkillsDataRecord>(client), ISkillsDataProvider
{
    private IDataRecordsServiceSetter _records = null!;
    private IServerModule _server = null!;
    private ISessionModule _session = null!;

    public override void OnInit()
    {
        _records = _client.Services.Get<IDataRecordsServiceSetter>();
        _server = _client.Modules.Get<IServerModule>();
        _session = _client.Modules.Get<ISessionModule>();
    }

    public DetailedSkillData? GetSkillData(string? id) => string.IsNullOrEmpty(id) ? null : _moduleData.SortedSkills.GetValueOrDefault(id);

    public IReadOnlyList<DetailedSkillData> GetAllSkillData() => _moduleData.Skills;

    public Task MarkAsSeen(IEnumerable<string> skillIds) =>
        _server.Send(new ServerRequest(new MarkNewAsSeenPayloadData(
            _session.GetPlayerID(), MarkNewAsSeenPayloadData.InventoryItemsType, [.. skillIds])));

    protected override async Task OnGameLoadedAndInitialised()
    {
        var response = await _server.Send(new ServerRequest(new GetSkillsPayloadData()));
        if (!response.IsSuccess)
        {
            return;
        }

        _records.SetRecords(response.Data.Records!);
        _moduleData.SortedSkills.Clear();
        foreach (var skill in _moduleData.Skills)
        {
            _moduleData.SortedSkills.Add(skill.Id, skill);
        }
    }
}
