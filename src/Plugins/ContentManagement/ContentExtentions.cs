using Engine;

namespace OvellPlugins.ContentManagement;

static class ContentExtentions
{
    /// <summary>The living scene object that this is or belongs to; nothing for anything else.</summary>
    public static SceneObject AsSceneObject(this object content) => content switch
    {
        SceneObject { IsDestroyed: false } self => self,
        Component { IsDestroyed: false } part => part.SceneObject,
        _ => null,
    };
}
