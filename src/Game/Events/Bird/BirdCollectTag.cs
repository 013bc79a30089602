/*
 * Shows on a HUD button whether the bird sits at its window, is flying in or is away. SetHandler
 * must come first, since the status is read through the handler. Enabling the tag then draws the
 * state, waits out a scene change and starts a flight if one is due. During the flight isLanding
 * keeps the window empty, until Land ends it.
 */
using System;
using System.Collections;
using DataManagement;
using Engine;
using Game.App;
using Game.Ui;
using OvellPlugins.Tweens.Views;

namespace Velmora.BirdCollect;

public interface IBirdCollectTag
{
    event Action OnClick;

    void SetHandler(IBirdCollectInfoHandler handler);

    /// <summary>True lets the bird fly in, and land.</summary>
    void ShowAnimation(bool value);
}

/// <summary>The bird's button in the HUD: a little window, at which it lands when its flight is over.</summary>
public sealed class BirdCollectTag : InterfaceElement, IBirdCollectTag
{
    public SceneObject m_Mark;
    public Button m_Button;
    public CTweenMoveLocalView m_Animation;
    public SceneObject m_WindowWithBird, m_WindowWithoutBird;

    IBirdCollectInfoHandler infoHandler;
    bool isLanding;

    public event Action OnClick;

    IBirdCollectionStatus Status => infoHandler.StatusHandler;

    public void SetHandler(IBirdCollectInfoHandler handler)
    {
        // The handler and IsDisabled are set before Active, as OnEnabled reads both.
        infoHandler = handler;
        IsDisabled = !handler.ModuleIsReady;
        SceneObject.Active = !IsDisabled;
        if (SceneObject.ActiveInScene)
            OnEnabled();
    }

    public void ShowAnimation(bool value)
    {
        // A flight under way ignores further calls, even those with false; that is why Land clears
        // isLanding before it calls here.
        if (isLanding)
            return;
        m_Animation.SceneObject.Active = isLanding = value;
        ShowABirdView();
        if (value)
            m_Animation.CurrentTween.AddListenerOnComplete(Land).Play();
    }

    public void ShowABirdView()
    {
        ShowABirdView(Status.BirdOnWindow && !isLanding);
        // With Arrive the mark is lit, with WaitFeed only if the bird can eat, and in flight not
        // at all.
        m_Mark.Active = !isLanding && (Status.BirdStatus == BirdStatus.Arrive || Status.BirdReadyToEat);

        // The window is not to wait for the picture of what the bird has brought.
        if (Status.BirdStatus == BirdStatus.Arrive)
            BirdCollectionBundleManager.GetBundleAsset<Sprite>(infoHandler.ViewHandler.NewCollectionElement, picture => picture.Texture.Prepare());
    }

    public void ShowABirdView(bool value) => (m_WindowWithBird.Active, m_WindowWithoutBird.Active) = (value, !value);

    [Operation]
    public void Click()
    {
        m_Animation.DestroyTween();
        OnClick?.Invoke();
    }

    protected override void OnEnabled()
    {
        if (infoHandler is null || IsDisabled)
            return;
        ShowAnimation(false);
        StartRoutine(ArriveInSight());
    }

    IEnumerator ArriveInSight()
    {
        yield return Wait.While(() => BaseSceneController.IsChangingScene);
        ShowAnimation(Status.BirdStatus == BirdStatus.ReadyToArrive);
    }

    void Land()
    {
        isLanding = false;
        if (this == null)
            return;
        // StartAnimation reports the arrival before the flight, ArriveInSight doesn't; asking the
        // status serves both.
        if (Status.BirdStatus == BirdStatus.ReadyToArrive)
            infoHandler.ViewHandler.BirdArrived();
        ShowAnimation(false);
    }
}
