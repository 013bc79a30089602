/*
 * Moves and fades the strip as one body, where InterfacePart would slide each element by itself.
 * SetVisible in the base updates m_Visible first, then calls Hide with those that leave and Show
 * with those that are new, and both overrides rely on that order. The two slides share
 * m_VisibilityID, so a new one replaces the one under way.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Ui;

/// <summary>A strip that a layout group arranges, and that slides in and out as a whole.</summary>
public class LayautGroupInterfacePart : InterfacePart
{
    const float m_DistMove = 200;
    const float SlideTime = 0.4f;

    public BaseAlignment m_HideDirection;

    Guid m_VisibilityID;
    Vector2 m_TargetPosition;
    Rectangle m_RectTransform;
    CanvasGroup m_CanvasGroup;

    /// <summary>
    /// With a target of (0, 50) and Bottom, this is (0, -150). A direction that is no single edge
    /// adds nothing, and the strip only fades.
    /// </summary>
    Vector2 HiddenPosition => m_TargetPosition + m_DistMove * m_HideDirection.Outwards();

    public override void Initialize()
    {
        (m_RectTransform, m_CanvasGroup) = (Rectangle, SceneObject.GetOrAdd<CanvasGroup>());
        // Must be read before the strip is moved, as HiddenPosition builds on it. A second call
        // would take the hidden place for the target.
        m_TargetPosition = m_RectTransform.AnchoredPosition;
        (m_RectTransform.AnchoredPosition, m_CanvasGroup.Alpha) = (HiddenPosition, 0);
        base.Initialize();
    }

    public void UpdateLayout()
    {
        Layouts.Rebuild(Rectangle);
        World.Layouts.Update();
    }

    /// <summary>
    /// The layout group places the elements, so the base's target positions and slides are left
    /// out.
    /// </summary>
    protected override void GroupAndSort(List<InterfaceElement> elements) { }
    protected override void SlidePositionsParts(List<InterfaceElement> elements) { }

    protected override void Show(List<InterfaceElement> elements)
    {
        if (elements.Count == 0)
            return;
        SceneObject.Active = true;
        // Some may still be there, if the strip turns round on its way out.
        base.Hide([.. m_AllParts.Except(m_Visible)]);
        base.Show(elements);
        UpdateLayout();
        Tweening.Replace(ref m_VisibilityID, () => Slide(m_TargetPosition, CTweenEase.EaseOutCirc, 1), finishes: false);
    }

    protected override void Hide(List<InterfaceElement> elements)
    {
        // With nothing leaving and nothing visible, the code below would start the slide out
        // again.
        if (elements.Count == 0)
            return;
        // The strip must not take along those that stay.
        if (m_Visible.Count > 0)
            base.Hide(elements);
        else
            Tweening.Replace(ref m_VisibilityID, () => CTween.Queue(Slide(HiddenPosition, CTweenEase.EaseInCirc, 0)).AppendCallback(() =>
            {
                // The elements are hidden only after the slide, so that they stay in view on the
                // way out.
                SceneObject.Active = false;
                base.Hide(elements);
            }), finishes: false);
    }

    CTween Slide(Vector2 place, CTweenEase ease, float alpha) => CTween.Group(
        m_RectTransform.DOAnchoredMove(place, SlideTime).SetEase(ease),
        m_CanvasGroup.DoFade(alpha, SlideTime));
}
