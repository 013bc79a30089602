using System;
using System.Collections.Generic;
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

    Vector2 HiddenPosition => m_TargetPosition + m_DistMove * m_HideDirection.Outwards();

    public override void Initialize()
    {
        (m_RectTransform, m_CanvasGroup) = (Rectangle, SceneObject.GetOrAdd<CanvasGroup>());
        m_TargetPosition = m_RectTransform.AnchoredPosition;
        m_RectTransform.AnchoredPosition = HiddenPosition;
        base.Initialize();
    }

    public void UpdateLayout()
    {
        Layouts.Rebuild(Rectangle);
        World.Layouts.Update();
    }

    protected override void GroupAndSort(List<InterfaceElement> elements) { }
    protected override void SlidePositionsParts(List<InterfaceElement> elements) { }

    protected override void Show(List<InterfaceElement> elements)
    {
        if (elements.Count == 0)
            return;
        Tweening.Replace(ref m_VisibilityID, () => CTween.Queue()
            .AppendCallback(() =>
            {
                SceneObject.Active = true;
                base.Show(elements);
                UpdateLayout();
            })
            .Append(Slide(HiddenPosition, m_TargetPosition, 0, 1)));
    }

    protected override void Hide(List<InterfaceElement> elements)
    {
        if (elements.Count == 0)
            return;
        // The strip must not take along those that stay.
        if (m_Visible.Count > 0)
            base.Hide(elements);
        else
            Tweening.Replace(ref m_VisibilityID, () => CTween.Queue(Slide(m_TargetPosition, HiddenPosition, 1, 0)).AppendCallback(() =>
        {
            SceneObject.Active = false;
            base.Hide(elements);
        }));
    }

    CTween Slide(Vector2 from, Vector2 to, float fromAlpha, float toAlpha) => CTween.Group(
        m_RectTransform.DOAnchoredMove(new Vector3(from, 0), new Vector3(to, 0), SlideTime).SetEase(CTweenEase.EaseOutCirc),
        m_CanvasGroup.DOFade(fromAlpha, toAlpha, SlideTime));
}
