using System.Text.Json;

namespace Server.Rpc;

/// <summary>The named parameters of a call. What is missing or of another type refuses the call.</summary>
public readonly struct Parameters(JsonElement values)
{
    public bool Has(string name) => Find(name) is { ValueKind: not JsonValueKind.Null };

    public string Text(string name) =>
        Find(name) is { ValueKind: JsonValueKind.String } value ? value.GetString()! : throw RpcException.InvalidParameter(name, "a text");

    public int Number(string name) =>
        Find(name) is { ValueKind: JsonValueKind.Number } value && value.TryGetInt32(out var number)
            ? number
            : throw RpcException.InvalidParameter(name, "a whole number");

    public Parameters Nested(string name) =>
        Find(name) is { ValueKind: JsonValueKind.Object } value
            ? new Parameters(value)
            : throw RpcException.InvalidParameter(name, "an object");

    public IEnumerable<Parameters> Objects(string name) =>
        List(name, JsonValueKind.Object, "a list of objects").Select(item => new Parameters(item));

    public IEnumerable<string> Texts(string name) => List(name, JsonValueKind.String, "a list of texts").Select(item => item.GetString()!);

    private JsonElement.ArrayEnumerator List(string name, JsonValueKind kind, string expected) =>
        Find(name) is { ValueKind: JsonValueKind.Array } value && value.EnumerateArray().All(item => item.ValueKind == kind)
            ? value.EnumerateArray()
            : throw RpcException.InvalidParameter(name, expected);

    private JsonElement? Find(string name) =>
        values.ValueKind == JsonValueKind.Object && values.TryGetProperty(name, out var value) ? value : null;
}
