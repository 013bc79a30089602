using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GlobalExtentions;

/// <summary>Sprites by their names. The log hears what is not there.</summary>
sealed class SpriteTable : Dictionary<string, Sprite>
{
    public void Add(Sprite sprite)
    {
        if (sprite != null)
            this[sprite.Name] = sprite;
    }

    /// <summary>Adds what ships with the game: "rooms/kitchen" stands for all below that path.</summary>
    public void Load(string path)
    {
        var sprites = World.Current.Resources.LoadAll<Sprite>(path).ToList();
        if (sprites.Count == 0)
            EngineLog.Error($"The Provided Base-Atlas Sprite `{path}` does not exist!");
        sprites.ForEach(Add);
    }

    public bool TryFind(string name, out Sprite sprite)
    {
        if (TryGetValue(name, out sprite))
            return true;
        EngineLog.Error($"The Provided atlas `{name}` does not exist!");
        return false;
    }

    /// <summary>Frees the memory that the pictures take.</summary>
    public void UnloadAll()
    {
        foreach (var sprite in Values)
            World.Current.Resources.Unload(sprite);
    }
}
