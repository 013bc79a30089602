using System;
using System.Collections;
using System.Collections.Generic;
using Engine;

namespace GlobalExtentions;

/// <summary>A table of sprites by their names, filled from one or more atlases.</summary>
public abstract class AtlasLoaderObject : Record, IEnumerable<KeyValuePair<string, Sprite>>
{
    private protected readonly SpriteTable m_SpriteDic = [];

    /// <summary>Calls back once all atlases are there, or known to be missing.</summary>
    public abstract void LoadAtlases(Action on_atlas_loaded);

    public abstract void UnloadAtlases();

    public bool DataIsLoaded() => m_SpriteDic.Count > 0;
    public int Count() => m_SpriteDic.Count;

    public bool TryGetSprite(string atlas_name, out Sprite sprite) => m_SpriteDic.TryFind(atlas_name, out sprite);

    public IEnumerator<KeyValuePair<string, Sprite>> GetEnumerator() => m_SpriteDic.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
