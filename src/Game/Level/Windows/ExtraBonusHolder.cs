using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore;

/// <summary>Shows what comes with bought moves, if that is just as many things as it has places.</summary>
public sealed class ExtraBonusHolder : Component
{
    public List<Image> m_IconImage = [];

    public void UpdateInfo(List<Sprite> sprites)
    {
        SceneObject.Active = sprites.Count == m_IconImage.Count;
        foreach (var (image, sprite) in m_IconImage.Zip(sprites))
            image.Sprite = sprite;
    }
}
