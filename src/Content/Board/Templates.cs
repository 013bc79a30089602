using Engine;
using GameCore;

namespace Content.Board;

/// <summary>What the templates of element kinds have in common.</summary>
static class Templates
{
    public static SceneObject Module<T>(AttributeType type, params RealAttribute[] views) where T : Module, new()
    {
        var module = new SceneObject(type.ToString());
        module.Add(new T { Type = type, attribute_prefabs = views });
        return module;
    }

    /// <summary>The view of an element: one picture, or none.</summary>
    public static T View<T>(Sprite? sprite = null, bool disablesBack = false) where T : RealAttribute, new()
    {
        var view = new SceneObject(sprite?.Name ?? typeof(T).Name);
        if (sprite is not null)
            view.Add(new SpriteRenderer { Sprite = sprite });
        return view.Add(new T { disable_back = disablesBack });
    }
}
