using System;
using System.Collections.Generic;
using Engine;

namespace GlobalExtentions;

/// <summary>Takes its sprites from a downloaded bundle.</summary>
public class AtlasAssetBundleLoaderObject : AtlasLoaderObject
{
    public string m_BundleName = "";
    public List<string> m_AtlasesNames = [];

    static AtlasAssetBundleLoaderObject() => World.OnNewWorld(() => LoadSubAssets = Game.Delivery.AssetBundleManager.LoadSubAssets);

    /// <summary>Gives all sprites of an atlas: takes the bundle's name and the atlas's.</summary>
    public static Action<string, string, Action<Sprite[], bool>> LoadSubAssets { get; set; }

    public string GetBundleName() => m_BundleName;

    public override void LoadAtlases(Action on_atlas_loaded)
    {
        if (m_AtlasesNames.Count == 0)
            on_atlas_loaded?.Invoke();
        var awaited = m_AtlasesNames.Count;
        foreach (var name in m_AtlasesNames)
            LoadSubAssets(m_BundleName, name, (sprites, isLoaded) =>
            {
                if (isLoaded)
                    Array.ForEach(sprites, m_SpriteDic.Add);
                else
                    EngineLog.Error($"Can't load sprite pack: {name}");
                if (--awaited == 0)
                    on_atlas_loaded?.Invoke();
            });
    }

    /// <summary>The sprites stay as long as their bundle.</summary>
    public override void UnloadAtlases() { }
}
