using System.Numerics;
using Engine;

namespace Game.Delivery;

/// <summary>In Arabic, mirrors what stands on its object, such as an icon beside words, or steps that follow each other.</summary>
public sealed class ReadingOrder : Component
{
    /// <summary>For a picture that leads to what comes next, such as an arrow: it is turned itself where what it stands on is mirrored.</summary>
    public bool m_TurnsPicture;

    [Stored] bool isTurned;

    protected override void OnEnabled()
    {
        TranslationManager.OnLanguageChanged += Follow;
        Follow(TranslationManager.CurrentLanguage);
    }

    protected override void OnDisabled() => TranslationManager.OnLanguageChanged -= Follow;

    void Follow(PlatformLanguage language)
    {
        var isFromRight = language == PlatformLanguage.Arabic;
        if (!m_TurnsPicture)
            Rectangle.MirrorsChildren = isFromRight;
        else if (isTurned != (Rectangle.Parent is Rectangle { MirrorsChildren: true }))
        {
            isTurned = !isTurned;
            Transform.LocalScale *= new Vector3(-1, 1, 1);
        }
    }
}
