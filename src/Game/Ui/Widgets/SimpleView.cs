using Engine;
using Game.Foundation;

namespace Velmora.UI;

/// <summary>Hands a text and a picture to whatever content has bound.</summary>
public class SimpleView : Component
{
    public SpriteEvent m_SetImage = new();
    public TextEvent m_SetText = new();

    public string Text { set => m_SetText?.Raise(value); }
    public Sprite Sprite { set => m_SetImage?.Raise(value); }
}
