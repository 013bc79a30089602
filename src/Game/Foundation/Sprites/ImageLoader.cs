/*
 * Skips the load while the image shows a sprite whose name equals the path; on destruction it
 * empties the image before unloading what it showed.
 */
using Engine;

namespace GlobalExtentions;

/// <summary>Gives an image its sprite.</summary>
public class ImageLoader : ResourcesLoader<Sprite, Image>
{
    protected override bool NeedToLoad() => m_TComp != null && m_TComp.Sprite.IfAlive()?.Name != m_ResourcesPathes;

    protected override void SetObjectToComponent(Sprite asset) => m_TComp.Sprite = asset;

    protected override void Unload()
    {
        if (m_TComp?.Sprite is not { } shown)
            return;
        m_TComp.Sprite = null;
        World.Resources.Unload(shown);
    }
}
