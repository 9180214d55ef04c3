using System.Buffers;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Server.Rpc;

/// <summary>The records that a call returns, by name. Anonymous objects show them as the client reads them.</summary>
public sealed class Answer
{
    // A null would tell the client nothing: it leaves what the client holds as it is.
    private static readonly JsonSerializerOptions Json = new()
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private readonly Dictionary<string, object> _records = [];

    /// <summary>False when the call has changed nothing that it was made for: asked again, it is tried again.</summary>
    public bool IsDone { get; init; } = true;

    public object this[string record]
    {
        set => _records[record] = value;
    }

    public static byte[] ToJson(object value) => JsonSerializer.SerializeToUtf8Bytes(value, Json);

    /// <summary>The "result" of the call.</summary>
    public byte[] ToJson()
    {
        var buffer = new ArrayBufferWriter<byte>(4096);
        using var writer = new Utf8JsonWriter(buffer, new JsonWriterOptions { Encoder = Json.Encoder, SkipValidation = true });
        writer.WriteStartObject();
        foreach (var (name, record) in _records)
        {
            writer.WritePropertyName(name);
            if (record is ReadyJson ready)
            {
                writer.WriteRawValue(ready.Utf8.Span, skipInputValidation: true);
            }
            else
            {
                JsonSerializer.Serialize(writer, record, record.GetType(), Json);
            }
        }

        writer.WriteEndObject();
        writer.Flush();
        return buffer.WrittenSpan.ToArray();
    }
}

/// <summary>A record that is the same for all players, written once.</summary>
public sealed record ReadyJson(ReadOnlyMemory<byte> Utf8);
