/*
 * Holds the plain data behind a character's change of role: effects that say what changes and how
 * long it takes, and settings that give the looks and durations. Nothing here runs an effect.
 * Highlight, Scale and Order carry only a time, whereas Move and Alpha also carry the value to
 * reach.
 */
using Engine;

namespace Meta.Story;

/// <summary>One change of a character who takes the word or gives it up.</summary>
public interface IEffectInfo
{
    float AnimationTime { get; }
}

public readonly record struct Highlight(float AnimationTime) : IEffectInfo;
public readonly record struct Scale(float AnimationTime) : IEffectInfo;

/// <summary>Comes to the front when the time is over.</summary>
public readonly record struct Order(float AnimationTime) : IEffectInfo;
public readonly record struct Move(float AnimationTime, float To) : IEffectInfo;
public readonly record struct Alpha(float AnimationTime, float To) : IEffectInfo;

public class DialogAnimationSettings : Record
{
    /// <summary>Seconds for each letter.</summary>
    public float m_SingleCharacterTypeDuration = 0.05f;
    public float m_SelectCharacterDuration = 0.25f;

    public float SingleCharacterTypeDuration => m_SingleCharacterTypeDuration;
    public float SelectCharacterDuration => m_SelectCharacterDuration;
}

public class DialogCharacterViewSettings : Record
{
    /// <summary>
    /// The speaker's scale. CharacterView blends from m_UnactiveCharacterScale to this one, which
    /// is the smaller of the two by default.
    /// </summary>
    public float m_ActiveCharacterScale = 750;
    public float m_UnactiveCharacterScale = 850;
    /// <summary>
    /// Both colours start as white, so a highlight shows no difference until content changes one of
    /// them.
    /// </summary>
    public Color m_ActiveCharacterColor = Color.White;
    public Color m_UnactiveCharacterColor = Color.White;
    public Axis m_SizeChangeAxis;

    public float ActiveCharacterSize => m_ActiveCharacterScale;
    public float InactiveCharacterSize => m_UnactiveCharacterScale;
    public Color ActiveCharacterColor => m_ActiveCharacterColor;
    public Color InactiveCharacterColor => m_UnactiveCharacterColor;
    public Axis SizeAxis => m_SizeChangeAxis;
}

public class DialogSideSettings : Record
{
    public float m_CharacterSpacing = 300;

    public float CharacterSpacing => m_CharacterSpacing;
}
