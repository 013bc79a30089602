/*
 * Grants a furniture design without payment. The controller answers yes at once with empty args,
 * so the base class goes straight on to show the design as available. The view replaces the base's
 * sliding button with a single clip, played forward to show the button and backward to hide it.
 */
using System;
using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Rooms;

public struct FreeDesignArgs : IDesignArgs;

public class FreeDesignBehaviourController : DesignBehaviourControllerGeneric<FreeDesignArgs>
{
    public FreeDesignBehaviorView m_BehaviourView;

    public override DesignChangeType ChangeType => DesignChangeType.Free;
    public override IDesignBehaviourView View => m_BehaviourView;

    protected override FreeDesignArgs CreateSpecificDesignArgs(Guid furnitureId, BundleContainerInfo bundleContainerInfo) => default;
    /// <summary>
    /// The value 1 tells a design granted now from one bought before, for which the base class
    /// answers 0.
    /// </summary>
    protected override void DesignSetConditions(FreeDesignArgs designArgs, Action<bool, int> onSuccess) => onSuccess(true, 1);
}

public class FreeDesignBehaviorView : DesignBehaviourView<FreeDesignArgs>
{
    public ClipPlayer m_IconAnimation;
    public Clip m_IconActivateClip, m_IconDeactivateClip;
    public ClipPlayer m_OpenButtonsAnimation;
    public Clip m_OpenButtonClip;

    /// <summary>
    /// Puts the clip at its end, where ShowTween also finishes; HideImmediatly takes its start.
    /// </summary>
    public override void ShowImmediatly() => m_OpenButtonClip.Pose(m_OpenButtonsAnimation.SceneObject, 1);
    public override void HideImmediatly() => m_OpenButtonClip.Pose(m_OpenButtonsAnimation.SceneObject, 0);

    /// <summary>
    /// The time still comes from the base's m_AnimationTime, but the ease is fixed here and m_Ease
    /// has no effect.
    /// </summary>
    protected override CTween ShowTween(float tweenTime) => m_OpenButtonsAnimation.DOClip(m_OpenButtonClip, tweenTime).SetEase(CTweenEase.EaseOutQuad);
    protected override CTween HideTween(float tweenTime) => m_OpenButtonsAnimation.DOClipInvert(m_OpenButtonClip, tweenTime).SetEase(CTweenEase.EaseOutQuad);
    protected override CTween SetAvailableStateTween(FreeDesignArgs designArgs, float tweenTime) => m_IconAnimation.DOClip(m_IconActivateClip, tweenTime);
    protected override CTween SetUnavailableStateTween(FreeDesignArgs designArgs, float tweenTime) => m_IconAnimation.DOClip(m_IconDeactivateClip, tweenTime);
}
