using System;
using System.Collections.Generic;
using Engine;
using OvellPlugins.ContentManagement;

namespace Meta.Hud;

/// <summary>The pictures of the player's balances, by the full names of their types. Of two for a type, the first counts.</summary>
public class CurrencyIconsAsset : Record
{
    public struct TypeIconPair(Type type, Sprite icon)
    {
        public string m_Type = type.FullName;
        public Sprite Icon = icon;
    }

    public struct TypeIconLoaderPair(Type type, ContentLoader loader)
    {
        public string m_Type = type.FullName;
        public ContentLoader m_Loader = loader;
    }

    public List<TypeIconPair> m_Collection = [];

    /// <summary>For pictures that change, such as that of the holiday's coin.</summary>
    public List<TypeIconLoaderPair> m_CollectionLoaders = [];

    public bool TryGetSprite(Type type, out Sprite sprite)
    {
        sprite = m_Collection.Find(pair => pair.m_Type == type.FullName).Icon;
        if (sprite == null && m_CollectionLoaders.Find(pair => pair.m_Type == type.FullName).m_Loader is { } loader && loader.Load(out var loaded))
            sprite = loaded as Sprite;
        return sprite != null;
    }

    public bool TryGetTexture(Type type, out Texture texture) => (texture = TryGetSprite(type, out var sprite) ? sprite.Texture : null) != null;

    public void AddCurrType(Type type)
    {
        if (!m_Collection.Exists(pair => pair.m_Type == type.FullName))
            m_Collection.Add(new(type, null));
    }
}
