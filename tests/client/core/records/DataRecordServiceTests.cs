using Client.Core.Controllers;
using Client.Core.Records;
using Client.Features.Rewards;
using Newtonsoft.Json.Linq;

namespace Tests.Client.Core.Records;

public sealed class DataRecordServiceTests
{
    private readonly BareClient _client = new();
    private readonly IDataRecordsServiceSetter _records;
    private readonly Updates _updates = new();

    public DataRecordServiceTests()
    {
        _records = _client.Services.Get<IDataRecordsServiceSetter>();
        _records.RegisterSetRecordsCallback(_updates);
    }

    [Fact]
    public void Data_is_merged_into_the_one_instance_by_name_or_alias()
    {
        var record = _client.GetRecord<TestDataRecord>();

        _records.SetRecords(Parse("""{ "copyRecord": { "bar": 5 }, "nobody": { "bar": 6 }, "origin": null }"""));

        Assert.Equal(5, record.Bar);
        Assert.Equal(["origin"], _updates.Names);
    }

    [Fact]
    public void Two_records_share_what_comes_under_a_name_that_both_know()
    {
        var (described, packs) = (_client.GetRecord<RewardsData>(), _client.GetRecord<MissionPacksData>());

        _records.SetRecords(Parse("""{ "prizes": { "widgets": [{ "id": "gift" }], "packs": [{ "packAsset": "gem_s" }] } }"""));

        Assert.Equal("gift", Assert.Single(described.Widgets).Id);
        Assert.Equal("gem_s", Assert.Single(packs.Packs!).PackAsset);
        Assert.Equal(["rewards", "missionPacks"], _updates.Names);
    }

    [Fact]
    public void Null_and_absent_members_change_nothing()
    {
        var record = _client.GetRecord<TestDataRecord>();
        _records.SetRecords(Parse("""{ "origin": { "bar": 5 } }"""));

        _records.SetRecords(Parse("""{ "origin": { "enabled": null, "other": 1 } }"""));

        Assert.True(record.IsEnabled);
        Assert.Equal(5, record.Bar);
    }

    [Fact]
    public void What_was_filled_here_is_merged_like_an_answer()
    {
        var local = JObject.Parse("""{ "bar": 7 }""").ToObject<TestDataRecord>()!;

        _records.SetRecords([local]);

        Assert.Equal(7, _client.GetRecord<TestDataRecord>().Bar);
        Assert.Equal(["origin"], _updates.Names);
    }

    private static Dictionary<string, JObject?> Parse(string json) => JObject.Parse(json).ToObject<Dictionary<string, JObject?>>()!;

    private sealed class Updates : IDataRecordStateController
    {
        public List<string> Names { get; } = [];

        public void OnDataRecordStateUpdated(string recordName) => Names.Add(recordName);
    }
}
