using System.Collections.Generic;
using Engine;

namespace GlobalExtentions;

/// <summary>Gives sprites that ship with the game by their names, as part of whatever needs them.</summary>
[Stored]
public class AtlasLoader
{
    public List<string> m_ResourcePathes = [];

    readonly SpriteTable m_SpriteDic = [];

    public AtlasLoader() { }

    public AtlasLoader(string spriteBaseName) => LoadSprite(spriteBaseName);

    public void LoadAtlas() => m_ResourcePathes.ForEach(LoadSprite);

    /// <summary>Adds all sprites at that path or below it.</summary>
    public void LoadSprite(string spriteBaseName) => m_SpriteDic.Load(spriteBaseName);

    public bool AtlasIsLoaded() => m_SpriteDic.Count > 0;
    public int Count() => m_SpriteDic.Count;
    public bool TryGetSprite(string atlas_name, out Sprite sprite) => m_SpriteDic.TryFind(atlas_name, out sprite);

    /// <summary>Frees the pictures' memory; the table stays.</summary>
    public void Unload() => m_SpriteDic.UnloadAll();
}
