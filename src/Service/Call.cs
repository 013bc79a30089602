using System.Runtime.InteropServices;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Service;

/// <summary>A request as it came, by whatever way.</summary>
/// <param name="Path">Below the service's root, without escapes.</param>
public sealed record Request(string Method, string Path, Func<string, string?> Header, ReadOnlyMemory<byte> Body);

/// <param name="File">The path of a file to send in place of the body.</param>
public sealed record Answer(int Code, byte[] Body, string? File = null)
{
    static readonly JsonSerializerOptions plain = new()
    {
        IncludeFields = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, Converters = { new BytesAsText() },
    };

    public string ContentType => File is null ? "application/json" : "application/octet-stream";

    /// <summary>The envelope. A status from 400 on is HTTP's too; below that, the request counts as answered.</summary>
    public static Answer Of(object? data, int status = 0, string error = "") =>
        new(status >= 400 ? status : 200, JsonSerializer.SerializeToUtf8Bytes(new { status = $"{status}", error, data }, plain));

    /// <summary>The way back for <see cref="Call.Bytes"/>.</summary>
    sealed class BytesAsText : JsonConverter<byte[]>
    {
        public override void Write(Utf8JsonWriter writer, byte[] value, JsonSerializerOptions options) => writer.WriteStringValue(value);
        public override byte[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}

/// <summary>Ends a request with an error envelope; nothing that it wrote counts.</summary>
public sealed class Refusal(int status, string reason) : Exception(reason)
{
    public int Status => status;
}

/// <summary>What a feature gets of a request.</summary>
/// <param name="Player">Whose secret it carries; empty on an open route without one.</param>
/// <param name="Now">In UTC.</param>
public sealed record Call(Request Request, JsonElement Body, string Player, DateTime Now, Database Db)
{
    public bool Has(string key) => Member(key) is not null;

    /// <summary>Empty when it is missing.</summary>
    public string Text(string key, int longest = 200) => Member(key) switch
    {
        null => "",
        { ValueKind: JsonValueKind.String } member when member.GetString() is { } text && text.Length <= longest => text,
        _ => throw Malformed(key, $"a text of at most {longest} letters"),
    };

    /// <summary>A long text that the service only keeps, in UTF-8. Empty when it is missing.</summary>
    public byte[] Bytes(string key) => Member(key) is { ValueKind: JsonValueKind.String } member
        && JsonMarshal.GetRawUtf8Value(member)[1..^1] is var plain && !plain.Contains((byte)'\\')
            ? plain.ToArray()
            : Encoding.UTF8.GetBytes(Text(key, GameService.LargestBody));

    public long Number(string key, long least = 0, long most = int.MaxValue) =>
        Member(key) is { ValueKind: JsonValueKind.Number } member && member.TryGetInt64(out var number) && number >= least && number <= most
            ? number
            : throw Malformed(key, $"a whole number from {least} to {most}");

    /// <summary>Empty when it is missing.</summary>
    public JsonElement[] List(string key, JsonValueKind of, int most = 1000) => Member(key) switch
    {
        null => [],
        { ValueKind: JsonValueKind.Array } list when list.GetArrayLength() <= most && list.EnumerateArray().All(item => item.ValueKind == of) =>
            [.. list.EnumerateArray()],
        _ => throw Malformed(key, $"a list of at most {most} {of.ToString().ToLowerInvariant()}s"),
    };

    JsonElement? Member(string key) =>
        Body.ValueKind == JsonValueKind.Object && Body.TryGetProperty(key, out var member) && member.ValueKind != JsonValueKind.Null ? member : null;

    static Refusal Malformed(string key, string wanted) => new(400, $"\"{key}\" has to be {wanted}");
}
