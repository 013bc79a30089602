/*
 * Makes the image transparent before the base class may start loading, then fades it to opaque
 * white once the sprite has been set.
 */
using Engine;
using OvellPlugins.Tweens.Extentions;

namespace GlobalExtentions;

/// <summary>Gives an image its sprite and fades it in.</summary>
public class ImageAddressablesLoader : AddressablesLoader<Sprite, Image>
{
    protected override void OnEnabled()
    {
        m_Component.Color = Color.White.WithAlpha(0);
        base.OnEnabled();
    }

    protected override void SetObjectToComponent(Sprite asset)
    {
        m_Component.Sprite = asset;
        m_Component.DOColor(Color.White, 0.3f).Play();
    }
}
