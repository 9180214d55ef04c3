using Client.Core.Records;
using Newtonsoft.Json;

namespace Tests.Client.Core.Records;

public sealed class SerializerServiceTests
{
    private readonly SerializerService _serializer = new(new());

    [Fact]
    public void Lists_grow_unless_they_are_marked_and_private_setters_are_filled()
    {
        var target = new Sample();

        _serializer.PopulateJson("""{ "Grown": [3], "Replaced": [3], "When": "2026-01-02T03:04:05Z", "Inner": { "B": 2 } }""", target);

        Assert.Equal([1, 2, 3], target.Grown);
        Assert.Equal([3], target.Replaced);
        Assert.Equal("2026-01-02T03:04:05Z", target.When);
        Assert.Equal(new Dictionary<string, int> { ["A"] = 1, ["B"] = 2 }, target.Inner);
        var grown = new { Grown = new[] { 1 }, Missing = (string?)null };
        Assert.Equal("""{"Grown":[1]}""", _serializer.SerializeJson(grown, withTypeHandling: true));
    }

    [Fact]
    public void A_text_cannot_name_a_type_outside_the_records()
    {
        var json = $$"""{ "$type": "{{typeof(FileInfo).AssemblyQualifiedName}}", "fileName": "x" }""";

        Assert.Throws<JsonSerializationException>(() => _serializer.DeserializeJson<object>(json));
        var record = $$"""{ "$type": "{{typeof(TestDataRecord).FullName}}" }""";
        Assert.IsType<TestDataRecord>(_serializer.DeserializeJson<BaseDataRecord>(record));
    }

    [Fact]
    public void A_table_on_its_side_becomes_an_object_for_each_column()
    {
        var read = _serializer.DeserializeCsv<Column>("Name,a,b\r\nMax Speed,1,2\nNobody,1,2,3,4\rScore,,7.5");

        Assert.Equal([("a", 1, 0f), ("b", 2, 7.5f)], read.Select(column => (column.Name, column.Max_Speed, column.Score)));
    }

    [Theory]
    [InlineData("""{ "Id": "a", "Price": null, "IsOpen": null, "Side": null, "Ends": null, "Pieces": null }""")]
    [InlineData("""{ "Id": "a" }""")]
    public void A_null_is_as_good_as_a_value_that_was_left_out(string json)
    {
        Assert.Equal(new Ware("a", 0, IsOpen: false, default, Ends: null), _serializer.DeserializeJson<Ware>(json));
    }

    private sealed record Ware(
        string Id, int Price, bool IsOpen, DayOfWeek Side, DateTime? Ends, int Pieces = 1, DayOfWeek From = DayOfWeek.Friday);

    private sealed class Sample
    {
        public List<int> Grown { get; private set; } = [1, 2];

        [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
        public List<int> Replaced { get; private set; } = [1, 2];

        public string? When { get; private set; }

        public Dictionary<string, int> Inner { get; private set; } = new() { ["A"] = 1 };
    }

#pragma warning disable CA1051, CS0649 // The table fills fields, by their names.
    private sealed class Column
    {
        public string? Name;
        public int Max_Speed;
        public float Score;
    }
#pragma warning restore CA1051, CS0649
}
