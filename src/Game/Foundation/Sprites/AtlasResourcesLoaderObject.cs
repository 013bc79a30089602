using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GlobalExtentions;

/// <summary>Takes its sprites from what ships with the game: "rooms/kitchen" stands for all below that path.</summary>
public class AtlasResourcesLoaderObject : AtlasLoaderObject
{
    public List<string> m_ResourcePathes = [];

    public override void LoadAtlases(Action on_atlas_loaded)
    {
        foreach (var path in m_ResourcePathes)
            LoadAtlas(path);
        on_atlas_loaded?.Invoke();
    }

    public override void UnloadAtlases()
    {
        foreach (var (_, sprite) in this)
            World.Current.Resources.Unload(sprite);
        Clear();
    }

    void LoadAtlas(string atlas_path)
    {
        var sprites = World.Current.Resources.LoadAll<Sprite>(atlas_path).ToList();
        if (sprites.Count == 0) EngineLog.Error($"The Provided Base-Atlas Sprite `{atlas_path}` does not exist!");
        sprites.ForEach(Add);
    }
}
