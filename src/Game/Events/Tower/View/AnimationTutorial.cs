using System;
using System.Linq;
using Engine;
using Meta.Story;
using RorirIzido;

namespace Velmora.TowerOfChampions.View;

/// <summary>A player's first sight of the tower: from its roof down to where the climb begins.</summary>
public class AnimationTutorial : Component
{
    const float SlideTime = 0.3f;

    public TowerOfChampionsView m_TowerView;
    public ITrigger m_Trigger;

    /// <summary>They slide in at the end.</summary>
    public CTweenMoveFromToAnchors[] m_HideElemets = [];
    public ScrollView m_TowerScrollRect;
    public SceneObject m_PlayerAvatar;
    public Particles m_Particle;
    public float m_WaitView = 2, m_WaitScroll = 2.5f, m_WaitEndView = 1;

    protected override void OnCreated() => m_TowerView.OnOpening += PlayAnimation;
    protected override void OnDestroyed() => m_TowerView.OnOpening -= PlayAnimation;

    void PlayAnimation()
    {
        if (m_Trigger?.IsTriggered() == true || GameCore.TowerFloor.Number > 1)
            return;
        m_TowerView.Lock(true);
        ShowElements(false);
        m_PlayerAvatar.Active = false;
        m_TowerScrollRect.VerticalPosition = 1;
        var wayDown = CTween.Queue()
            .AppendInterval(m_WaitView)
            .Append(CTween.DoValueInvert(m_WaitScroll, part => m_TowerScrollRect.VerticalPosition = part).SetEase(CTweenEase.EaseInOutSine))
            .AppendCallback(() =>
            {
                m_Particle.Transform.Position = m_PlayerAvatar.Transform.Position;
                m_PlayerAvatar.Active = true;
                m_Particle.Play();
            })
            .AppendInterval(m_WaitEndView);
        CTween.Queue(m_TowerView.m_Blocker.Hastened(wayDown))
            .AppendCallback(() => ShowElements(true))
            .Append(CTween.Group(m_HideElemets.Select(element => element.GetTween(SlideTime).SetEase(CTweenEase.EaseOutCubic))))
            .AppendCallback(() =>
            {
                m_TowerView.Lock(false);
                m_Trigger?.SetTrigger();
            })
            .Play();
    }

    void ShowElements(bool show) => Array.ForEach(m_HideElemets, element => element.SceneObject.Active = show);
}
