using System;
using System.Collections.Generic;

namespace GlobalExtentions;

/// <summary>Takes its sprites from what ships with the game: "rooms/kitchen" stands for all below that path.</summary>
public class AtlasResourcesLoaderObject : AtlasLoaderObject
{
    public List<string> m_ResourcePathes = [];

    public override void LoadAtlases(Action on_atlas_loaded)
    {
        m_ResourcePathes.ForEach(m_SpriteDic.Load);
        on_atlas_loaded?.Invoke();
    }

    public override void UnloadAtlases()
    {
        m_SpriteDic.UnloadAll();
        m_SpriteDic.Clear();
    }
}
