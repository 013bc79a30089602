using Engine;
using QVPlugins.ContentManagement;

namespace GlobalExtentions;

/// <summary>Gives an image its sprite when it is first shown, and takes it away with the object.</summary>
public class ImageLoader : Component
{
    /// <summary>Of a sprite that ships with the game.</summary>
    public string m_ResourcesPathes = "";

    public Image m_TComp;
    public bool m_Autoloading = true;

    public void Load()
    {
        if (m_TComp == null || m_TComp.Sprite is { } shown && shown.Name == m_ResourcesPathes) return;
        new ResourceObjectLoader(typeof(Sprite)) { m_ResourcesPath = m_ResourcesPathes }.LoadAsync(this, (sprite, _) => m_TComp.Sprite = sprite as Sprite);
    }

    protected override void OnEnabled()
    {
        if (m_Autoloading) Load();
    }

    protected override void OnDestroyed()
    {
        if (m_TComp?.Sprite is not { } shown) return;
        m_TComp.Sprite = null;
        World.Resources.Unload(shown);
    }
}
