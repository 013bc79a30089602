using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Game.Delivery;

/// <summary>For developers: downloads what carries some labels of the catalogue, and stands it in a row.</summary>
public sealed class TestRuntimeDownload : Component
{
    public List<string> _assetLabels = [];
    public Transform _parent;

    List<SceneObject> _instantiated = [];

    [Operation]
    public void Load()
    {
        var downloads = AssetBundleManager.Instance.DownloadQueue;
        _assetLabels.ForEach(label => downloads.Enqueue(new RemoteAddressablesDownloader(label)));
        downloads.Run();
    }

    [Operation] public void CreateAllAssets() => StartRoutine(Create());

    [Operation] public void UnloadAll() => _instantiated.FindAll(Alive.Is).ForEach(copy => copy.Destroy());

    IEnumerator Create()
    {
        _instantiated = [];
        foreach (var (i, key) in _assetLabels.SelectMany(World.Catalogue.KeysOf).ToList().Index())
        {
            var load = World.Catalogue.Load<SceneObject>(key);
            yield return load;
            if (load.Result is not SceneObject template)
                yield break;
            _instantiated.Add(template.Clone(new(2 * i - 10, 0, 0), Quaternion.Identity, _parent.IfAlive()?.SceneObject));
        }
    }
}
