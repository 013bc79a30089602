using System.Security.Cryptography;

namespace Engine;

/// <summary>The frame around a bundle's content: a mark, the content's hash, the content.</summary>
public static class BundleFile
{
    /// <summary>"OVB3". To be raised with every change of the format: files of an older one are refused, and built anew.</summary>
    public const uint Mark = 0x3342564F;

    const int HashSize = 16;
    const int HeadSize = 4 + HashSize;

    internal static byte[] Seal(ReadOnlySpan<byte> content)
    {
        var file = new byte[HeadSize + content.Length];
        BitConverter.TryWriteBytes(file, Mark);
        HashOf(content).CopyTo(file.AsSpan(4));
        content.CopyTo(file.AsSpan(HeadSize));
        return file;
    }

    /// <summary>The content of a whole and undamaged file.</summary>
    internal static ReadOnlyMemory<byte> Open(ReadOnlyMemory<byte> file, string name)
    {
        if (file.Length < HeadSize || BitConverter.ToUInt32(file.Span) != Mark)
            throw new ContentException($"{name} is not a bundle");
        var content = file[HeadSize..];
        if (!HashOf(content.Span).SequenceEqual(file.Span.Slice(4, HashSize)))
            throw new ContentException($"the bundle {name} is damaged: its content doesn't fit its hash");
        return content;
    }

    /// <summary>The hash by which a manifest names this version of a bundle: 32 lower case hexadecimal digits.</summary>
    public static string HashOf(byte[] file) => Convert.ToHexStringLower(file.AsSpan(4, HashSize));

    /// <summary>The same, from the head of a file alone.</summary>
    public static string HashAt(string path)
    {
        using var file = File.OpenRead(path);
        var head = new byte[HeadSize];
        file.ReadAtLeast(head, HeadSize, throwOnEndOfStream: false);
        return HashOf(head);
    }

    static ReadOnlySpan<byte> HashOf(ReadOnlySpan<byte> content) => SHA256.HashData(content).AsSpan(0, HashSize);
}
