using System;
using System.IO;
using System.IO.Compression;
using System.Runtime.Serialization;
using Engine;
using Game.Foundation;

namespace OvellPlugins.DataManagement;

/// <summary>Objects as bytes and texts, and where the files of saved data lie.</summary>
public static class BinarySerializer
{
    public static string GetFullPath(string filename) => $"{World.Current.Storage.Folder}//{filename}";
    public static string GetFullPath(string filename, string file_extention) => GetFullPath($"{filename}.{file_extention}");

    public static bool FileExists(string filename) => File.Exists(GetFullPath(filename));
    public static void Delete(string filename) => File.Delete(GetFullPath(filename));
    public static void DeleteDirectory(string directoryName) => Directory.Delete(GetFullPath(directoryName), recursive: true);

    /// <summary>Writes the object's file whole, or leaves the old one when the object can't be stored.</summary>
    public static void BinarySerialize(string filename, object data)
    {
        try
        {
            SafeFile.Write(GetFullPath(filename), ObjectGraph.Write(data));
        }
        catch (SerializationException exception)
        {
            EngineLog.Error($"BinarySerialize failed for [{filename}] with message [{exception.Message}]");
        }
    }

    /// <summary>The object in the file; a new one when the file is missing or damaged.</summary>
    public static T BinaryDeserialize<T>(string filename) where T : new()
    {
        if (!FileExists(filename))
            return new T();
        try
        {
            return (T)ObjectGraph.Read(SafeFile.Read(GetFullPath(filename)), skipUnknown: true);
        }
        catch (SerializationException exception)
        {
            EngineLog.Error("BinaryDeserialize failed: " + exception.Message);
            return new T();
        }
    }

    public static void SavePreferences<T>(string name, T obj) => BinarySerialize(name, obj);

    public static T LoadPreferences<T>(string pref_name) where T : new()
    {
        try
        {
            return BinaryDeserialize<T>(pref_name) ?? throw new InvalidDataException($"{pref_name} holds nothing");
        }
        catch (Exception exception)
        {
            EngineLog.Error($"Can't load preferences with name [{pref_name}]!");
            EngineLog.Exception(exception);
            throw;
        }
    }

    public static byte[] SerializeToBytes(object data) => ObjectGraph.Write(data);
    public static string SerializeToString(object data) => Convert.ToBase64String(SerializeToBytes(data));

    /// <summary>False, with the reason in the log and a new object, when the bytes hold no such object.</summary>
    public static bool DeserializeFromBytes<T>(byte[] bytes, out T result) where T : new()
    {
        var failure = "";
        try
        {
            if (ObjectGraph.Read(bytes, skipUnknown: true) is T read)
            {
                result = read;
                return true;
            }
        }
        catch (SerializationException exception)
        {
            failure = exception.Message;
        }
        result = new T();
        EngineLog.Error($"Can't deserialize server data of type [{typeof(T).FullName}]!");
        if (failure != "")
            EngineLog.Error("BinaryDeserialize failed: " + failure);
        return false;
    }

    /// <inheritdoc cref="DeserializeFromBytes{T}"/>
    /// <exception cref="FormatException">The text is no base64.</exception>
    public static bool DeserializeFromString<T>(string text, out T result) where T : new() =>
        DeserializeFromBytes(Convert.FromBase64String(text), out result);

    public static string CompressBytes(byte[] bytes)
    {
        using var packed = new MemoryStream();
        using (var packing = new ZLibStream(packed, CompressionLevel.SmallestSize, leaveOpen: true))
            packing.Write(bytes);
        return Convert.ToBase64String(packed.GetBuffer(), 0, (int)packed.Length);
    }

    /// <exception cref="FormatException">The text is no base64.</exception>
    /// <exception cref="InvalidDataException">It holds nothing that was compressed here.</exception>
    public static byte[] DecompressString(string text)
    {
        using var unpacking = new ZLibStream(new MemoryStream(Convert.FromBase64String(text)), CompressionMode.Decompress);
        using var bytes = new MemoryStream();
        CopyTo(unpacking, bytes);
        return bytes.ToArray();
    }

    public static void CopyTo(Stream source, Stream destination) => source.CopyTo(destination, 4096);

    /// <summary>A copy that shares nothing with the object.</summary>
    public static T DeepClone<T>(T obj) => (T)ObjectGraph.Read(ObjectGraph.Write(obj));

    /// <summary>"250KB", or "0.6MB" for more than half of one.</summary>
    public static string GetBytesSizeDescr(byte[] bytes) => SizeDescription(bytes.Length);

    public static string GetStringSizeDescr(string text) => SizeDescription(text.Length * sizeof(char));

    static string SizeDescription(int size) =>
        FormattableString.Invariant(size > 500_000 ? $"{size / 1e6}MB" : (FormattableString)$"{size / 1e3}KB");
}
