using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>What a file held when it was read. Its checksum stands behind the content, where readers of the content don't look.</summary>
public sealed record CheckedFile(CheckedFile.Finding State, byte[] Content)
{
    public enum Finding
    {
        Good,

        /// <summary>It has no checksum, so it counts only when there is no better.</summary>
        Unchecked,
        Damaged,
        Missing,

        /// <summary>It is there but can't be opened, and may be good.</summary>
        Locked,
    }

    const int SumDigits = 16;

    static ReadOnlySpan<byte> Mark => "\n// checksum "u8;

    public bool IsGood => State == Finding.Good;
    public bool IsUsable => State is Finding.Good or Finding.Unchecked;

    public bool Holds(byte[] content) => IsGood && Content.AsSpan().SequenceEqual(content);

    public static CheckedFile Read(string path)
    {
        try
        {
            return File.Exists(path) ? Of(SafeFile.Read(path)) : new(Finding.Missing, []);
        }
        catch (Exception exception) when (SafeFile.IsRefusal(exception))
        {
            EngineLog.Error($"{path} can't be opened and stays as it is: {exception.Message}");
            return new(Finding.Locked, []);
        }
    }

    /// <inheritdoc cref="SafeFile.Write"/>
    public static void Write(string path, byte[] content, bool waitsForDisk = true) =>
        SafeFile.Write(path, [.. content, .. Mark, .. SumOf(content)], waitsForDisk);

    static CheckedFile Of(byte[] file)
    {
        var end = file.Length - Mark.Length - SumDigits;
        if (end < 0 || !file.AsSpan(end).StartsWith(Mark))
            return new(Finding.Unchecked, file);
        var content = file[..end];
        return file.AsSpan().EndsWith(SumOf(content)) ? new(Finding.Good, content) : new(Finding.Damaged, []);
    }

    static byte[] SumOf(byte[] content) => Encoding.ASCII.GetBytes(Convert.ToHexStringLower(SHA256.HashData(content), 0, SumDigits / 2));
}
