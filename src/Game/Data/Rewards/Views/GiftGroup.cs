/*
 * Fills one gift widget with its picture and label, then builds the tweens that bring it in and
 * send it away. ShowGift also prepares a looping float, which takes over once the entrance is
 * complete, and HideGift ends that float as the gift leaves. They share the float's ID, by which a
 * new show or the destruction of the widget ends it too.
 */
using System;
using System.Numerics;
using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace Rewards;

/// <summary>One gift of a finished room: it pops up, floats, and flies off.</summary>
public class GiftGroup : Component
{
    const float Time = 0.3f;
    const float Way = 200;

    public Text m_Text;
    public Image m_Image;
    public CanvasGroup m_Group;
    public Particles m_Sparkles, m_HideSparkles;

    Guid m_LoopID;

    public Rectangle Rect => Rectangle;

    /// <summary>The label's parent becomes as wide as the label.</summary>
    public void SetGift(Sprite sprite, string text)
    {
        m_Image.Sprite = sprite;
        m_Text.SceneObject.Active = !string.IsNullOrEmpty(text);
        m_Text.Content = text ?? "";
        var holder = m_Text.SceneObject.Parent.Rectangle;
        // The label has its width for the new text after the rebuild, so this comes before the
        // width is read.
        Layouts.Rebuild(holder);
        holder.Width = m_Text.Rectangle.Width;
    }

    public void SetFade(float value) => m_Group.Alpha = value;

    public void Show() => ShowGift().Play();
    public void Hide() => HideGift().Play();

    public CTween ShowGift()
    {
        // Read when the tween is built, so build it while the gift stands in its place. With a
        // rest at y 50, it enters from y -200 and then floats between 50 and 40.
        var rest = Rect.AnchoredPosition;
        var floating = Rect.DOAnchoredMove(rest - new Vector2(0, 10), 1.8f).SetEase(CTweenEase.EaseInOutQuad).SetLoopType(CTweenLoop.PingPong);
        CTween.Destroy(m_LoopID, false);
        m_LoopID = floating.ID;
        return CTween.Group(
                CTween.Action(() => m_Sparkles.IfAlive()?.Play()),
                m_Group.DOFade(0, 1, Time),
                Rect.DOAnchoredMove(new Vector3(0, -Way, 0), new Vector3(rest, 0), Time).SetEase(CTweenEase.EaseOutCirc),
                Rect.DoScale(0.2f, 1, Time).SetEase(CTweenEase.EaseOutCirc))
            .AddListenerOnComplete(floating.Play);
    }

    /// <summary>
    /// The target is fixed at building, from wherever the float has the gift: at y 45 it leaves for
    /// 245.
    /// </summary>
    public CTween HideGift() => CTween.Group(
        CTween.Action(() => CTween.Destroy(m_LoopID, true)),
        m_Group.DOFade(1, 0, Time),
        Rect.DOAnchoredMove(Rect.AnchoredPosition + new Vector2(0, Way), Time).SetEase(CTweenEase.EaseInBack),
        m_HideSparkles == null ? null : CTween.DelayCall(0.09f, m_HideSparkles.Play));

    protected override void OnDestroyed() => CTween.Destroy(m_LoopID, false);
}
