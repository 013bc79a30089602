using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;
using OvellPlugins.DataManagement;

namespace Game.Delivery;

/// <summary>The names of the fields are those of the service's answer.</summary>
public struct OvellAssetBundleObject
{
    [JsonInclude] public string name;

    /// <summary>Below the service's root address.</summary>
    [JsonInclude] public string file;

    [JsonInclude] public string manifest;
    [JsonInclude] public string hash;

    [JsonIgnore] public readonly string Name => name;
    [JsonIgnore] public readonly string Url => file;
    [JsonIgnore] public readonly string Hash => BundleNames.ParseHash(hash);

    public static implicit operator bool(OvellAssetBundleObject entry) => !string.IsNullOrEmpty(entry.name);
}

/// <summary>The bundles that the service offers, by group and key. The last one received is kept for starts without it.</summary>
public class OvellAssetBundleManifest : Dictionary<string, Dictionary<string, OvellAssetBundleObject>>
{
    public const string MANIFEST_NAME = "ovellassetbundlemanifest.json";

    static readonly JsonSerializerOptions indented = new() { WriteIndented = true };

    List<OvellAssetBundleObject> _allObjects = [];

    /// <summary>False for the one that stands in until the service has ever sent one.</summary>
    public bool HasArrived { get; private set; }

    /// <summary>An empty one where none can be read.</summary>
    public static OvellAssetBundleManifest LoadManifest()
    {
        var path = BinarySerializer.GetFullPath(MANIFEST_NAME);
        if (!File.Exists(path))
            return [];
        try
        {
            var manifest = JsonSerializer.Deserialize<OvellAssetBundleManifest>(SafeFile.Read(path)) ?? throw new JsonException();
            InitManifest(manifest);
            return manifest;
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning("HASH MANIFEST LOG: Trouble with parsing json from file, return clean manifest!");
            return [];
        }
    }

    /// <summary>Makes the manifest ready for lookups and keeps it on the device.</summary>
    public static void InitManifest(OvellAssetBundleManifest manifest)
    {
        manifest.HasArrived = true;
        manifest._allObjects = [.. manifest.Values.Where(group => group != null).SelectMany(group => group.Values)];
        var path = BinarySerializer.GetFullPath(MANIFEST_NAME);
        var json = JsonSerializer.SerializeToUtf8Bytes(manifest, indented);
        if (!File.Exists(path) || !SafeFile.Read(path).AsSpan().SequenceEqual(json))
            SafeFile.Write(path, json);
    }

    /// <summary><see cref="BundleNames.NoHash"/> for an unknown bundle.</summary>
    public string GetAssetBundleHash(string bundleName) => Find(bundleName).Hash;

    /// <summary>The name itself for an unknown bundle.</summary>
    public string GetBundleUrl(string bundleName)
    {
        var entry = Find(bundleName);
        return entry ? entry.Url : bundleName;
    }

    public static implicit operator bool(OvellAssetBundleManifest manifest) => manifest is not null;

    OvellAssetBundleObject Find(string bundleName) => _allObjects.Find(entry => entry && entry.name == BundleNames.Cut(bundleName));
}
