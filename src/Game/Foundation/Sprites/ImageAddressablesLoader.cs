using Engine;
using QVPlugins.Tweens;

namespace GlobalExtentions;

/// <summary>Gives an image a sprite that a catalogue knows, and fades it in.</summary>
public class ImageAddressablesLoader : Component
{
    public ContentReference m_AssetReference = new();
    public Image m_Component;
    public bool m_AutoLoading = true;

    public void Load() => m_AssetReference.Load<Sprite>().WhenDone(load =>
    {
        if (!load.IsValid || m_Component == null) return;
        m_Component.Sprite = load.Result as Sprite;
        CTween.Play(() => m_Component.Color, color => m_Component.Color = color, Color.White, 0.3f);
    });

    protected override void OnEnabled()
    {
        m_Component.Color = Color.White.WithAlpha(0);
        if (m_AutoLoading) Load();
    }

    protected override void OnDisabled() => m_AssetReference.Release();
}
