using System.Reflection;
using Engine;

namespace Content;

/// <summary>
/// The templates and records that functions marked <see cref="AssetAttribute"/> make. Each function runs once, so that all
/// who refer to its asset mean the same one: <c>m_Gem = Made.By(Gem).Get&lt;GemView&gt;()</c>.
/// </summary>
static class Made
{
    static readonly Dictionary<MethodInfo, EngineObject?> assets = [];
    static readonly Dictionary<EngineObject, string> paths = [];

    /// <summary>Names what was made, and the pictures and sounds that ship with the game, for references in bundles.</summary>
    public static IContentNames Names { get; } = new AssetNames();

    public static T By<T>(Func<T> make) where T : EngineObject => (T)By(make.Method);

    public static EngineObject By(MethodInfo make)
    {
        if (assets.TryGetValue(make, out var asset))
            return asset ?? throw new ContentException($"{make.DeclaringType}.{make.Name} needs its own result");
        var path = make.GetCustomAttribute<AssetAttribute>()?.Path ?? throw new ContentException($"{make.DeclaringType}.{make.Name} makes no asset: it is not marked so");
        assets[make] = null;
        assets[make] = asset = make.CreateDelegate<Func<EngineObject>>()();
        paths.Add(asset, path);
        return asset;
    }

    sealed class AssetNames : IContentNames
    {
        public string? NameOf(EngineObject thing)
        {
            if (thing is Sprite or SoundClip && Assets.Source.Load(thing.GetType(), thing.Name) == thing)
                return thing.Name;
            var part = (thing as Component)?.SceneObject ?? thing as SceneObject;
            if (!paths.TryGetValue(part?.Root ?? thing, out var path))
                return null;
            return part?.Parent is null ? path : throw new ContentException($"{thing} lies inside {path}, and only its root can be referred to from elsewhere");
        }

        public EngineObject? Find(Type type, string name) => throw new NotSupportedException();
    }
}
