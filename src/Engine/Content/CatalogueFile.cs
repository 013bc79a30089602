using System.Text.Json;

namespace Engine;

/// <summary>A list of contents that can be loaded by key, and of the bundles that hold them.</summary>
public sealed record CatalogueFile
{
    /// <summary>One object that can be asked for by its key, or together with others by a label.</summary>
    public sealed record Entry(string Key, string Bundle, string Object, string[] Labels);

    /// <summary>A bundle that ships with the game has no address.</summary>
    public sealed record Source(string Name, string Hash, long Size, string? Address);

    public string Id { get; init; } = "";

    /// <summary>Changes with every version of the list.</summary>
    public string Hash { get; init; } = "";

    /// <summary>Where the newest version is to be had; null when there is never another.</summary>
    public string? Address { get; init; }

    public Entry[] Entries { get; init; } = [];
    public Source[] Bundles { get; init; } = [];

    public static CatalogueFile Parse(ReadOnlySpan<byte> json)
    {
        try
        {
            return JsonSerializer.Deserialize<CatalogueFile>(json) ?? throw new ContentException("the catalogue is empty");
        }
        catch (JsonException exception)
        {
            throw new ContentException($"the catalogue can't be read: {exception.Message}", exception);
        }
    }

    public byte[] ToJson() => JsonSerializer.SerializeToUtf8Bytes(this);
}
