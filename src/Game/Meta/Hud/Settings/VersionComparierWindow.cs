/*
 * Adds two side panels with story characters to the effects of a window; no versions are compared.
 * Initialize hands each character its starting emotion, and the four effect overrides go through
 * With, which joins the panels' tweens to the base effect.
 */
using Game.Ui;
using Meta.Story;
using RorirIzido;

namespace Meta.Hud;

/// <summary>A window between two people of the story, who come and go with it.</summary>
public class VersionComparierWindow : DirectionWindow
{
    public struct GirlPanelInfo
    {
        public PopupPanel m_Panel;
        public DialogCharacterWizard m_Girl;
        public int m_Emotion;
    }

    public GirlPanelInfo m_Left, m_Right;

    public override void Initialize()
    {
        base.Initialize();
        m_Left.m_Girl.m_StartEmotion = m_Left.m_Emotion;
        m_Right.m_Girl.m_StartEmotion = m_Right.m_Emotion;
    }

    protected override CTween OnOpenEffects() => With(base.OnOpenEffects(), true);
    protected override CTween OnCloseEffects() => With(base.OnCloseEffects(), false);
    protected override CTween OnShowEffects() => With(base.OnShowEffects(), true);
    protected override CTween OnHideEffects() => With(base.OnHideEffects(), false);

    /// <summary>
    /// A group and not a queue, so the panels move together with the window.
    /// </summary>
    CTween With(CTween effect, bool shown) => CTween.Group(effect, m_Left.m_Panel.ActivationTween(shown), m_Right.m_Panel.ActivationTween(shown));
}
