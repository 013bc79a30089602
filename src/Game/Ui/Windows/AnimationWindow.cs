using System;
using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Ui;

/// <summary>Opens and closes with clips.</summary>
public class AnimationWindow : WindowManager.Window
{
    public Clip m_OpenClip;
    public Clip m_CloseClip;
    public ClipPlayer m_Animation;

    /// <summary>Closes with the open clip, backwards.</summary>
    public bool m_DoInvertOnClose;

    /// <summary>A clip that the next one cuts short goes to its end first.</summary>
    public bool m_CompleteAnumationOnDestroy;

    public Guid tweenId { get; private set; }

    public override void Initialize() => m_OpenClip.Pose(m_Animation.SceneObject, 0);

    protected override CTween OnOpenEffects() => Alone(m_Animation.DOClip(m_OpenClip));

    protected override CTween OnCloseEffects() => Alone(m_DoInvertOnClose ? m_Animation.DOClipInvert(m_OpenClip) : m_Animation.DOClip(m_CloseClip));

    CTween Alone(CTween clip) => clip.AddListenerOnStart(() =>
    {
        CTween.Destroy(tweenId, m_CompleteAnumationOnDestroy);
        tweenId = clip.ID;
    });
}
