using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace GameCore;

/// <summary>Cheers when the goals are reached.</summary>
public sealed class GamePopup : Component
{
    public ClipPlayer m_Animation;

    /// <summary>For the caller to play.</summary>
    public CTweenQueue ShowPopup() => CTween.Queue(m_Animation.DOClip());
}
