/*
 * Moves a name plate and the text on it, and reports place, text and colour through events. In
 * _fieldPosition, Y runs from -m_FieldHeight when hidden to 0 when shown, while Roll sets the
 * text's own offset and alpha. Show, Hide and TypeText go through the base class's Play, which
 * completes the running tween before it makes the next.
 */
using System.Numerics;
using Engine;
using Game.Foundation;
using OvellPlugins.Tweens;

namespace Meta.Story;

/// <summary>The plate with the speaker's name. It slides up with its first name; later ones roll through it.</summary>
public class DialogCharacterTextField : DefaultVFXTextFiled, IHasPosition
{
    public float m_FieldXPosition;

    /// <summary>How far the plate slides, and a name on it.</summary>
    public float m_FieldHeight;
    public Vector2Event m_OnPositionChanged = new();
    public Vector2 m_BaseTextPosition;
    public Vector2Event m_OnTextPositionChange = new();
    public Color m_TextBaseColor = Color.White;
    public ColorEvent m_OnTextColorChanged = new();

    Vector2 _fieldPosition;
    bool _shown;

    public float Position => _fieldPosition.X;

    public void SetPosition(float value) => Place(_fieldPosition with { X = value });

    public override void Show(float animationTime)
    {
        if (!_shown)
            Play(() => Activate(true));
    }

    public override void Hide(float animationTime)
    {
        if (_shown)
            Play(() => Activate(false));
    }

    protected override void OnEnabled()
    {
        _shown = false;
        SetText("");
        Place(new(m_FieldXPosition, -m_FieldHeight));
        Roll(0);
    }

    /// <summary>
    /// The old name rolls up and out in the first half, the text changes while fully transparent,
    /// and the new one comes in from below. A duration of 0.4 gives each half 0.2.
    /// </summary>
    protected override CTween CreateTextTween(string text, float duration) => CTween.Group(
        CTween.Queue(CTween.Do(0, 1, duration / 2, Roll), CTween.Action(() => SetText(text)), CTween.Do(-1, 0, duration / 2, Roll)),
        _shown ? null : Activate(true));

    CTween Activate(bool active)
    {
        // Set when the tween is made, not when it ends, so a second Show during the slide does
        // nothing.
        _shown = active;
        return active
            ? CTween.DoValue(m_DefaultAnimationTime, MoveField).SetEase(CTweenEase.EaseOutQuad)
            : CTween.DoValueInvert(m_DefaultAnimationTime, MoveField).SetEase(CTweenEase.EaseInOutQuad);
    }

    /// <summary>
    /// With a height of 60, shown 0 gives -60, 0.5 gives -30 and 1 gives 0.
    /// </summary>
    void MoveField(float shown) => Place(_fieldPosition with { Y = m_FieldHeight * (shown - 1) });

    void Place(Vector2 place)
    {
        _fieldPosition = place;
        m_OnPositionChanged.Raise(place);
    }

    /// <param name="away">-1 below its place, 1 above it; it fades towards both.</param>
    void Roll(float away)
    {
        m_OnTextPositionChange.Raise(m_BaseTextPosition + Vector2.UnitY * m_FieldHeight * away);
        m_OnTextColorChanged.Raise(m_TextBaseColor.WithAlpha(1 - float.Abs(away)));
    }
}
