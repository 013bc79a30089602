/*
 * Grants a furniture design in return for a rewarded advert. The base controller calls
 * DesignSetConditions for a design that isn't bought yet: offline or without a ready advert it
 * answers false at once, otherwise the answer comes from the advert's reward callback. The args
 * are empty because an advert has no price to show.
 */
using System;
using Engine;
using Game.Services;
using Game.Shop;
using Meta.Hud;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Rooms;

public struct ADSDesignArgs : IDesignArgs;

/// <summary>A design is the reward for an advert. One that is broken off gets no answer.</summary>
public class ADSDesignBehaviourController : DesignBehaviourControllerGeneric<ADSDesignArgs>
{
    public ADSDesignBehaviourView m_ADSDesignBehaviourView;

    public override DesignChangeType ChangeType => DesignChangeType.Ads;
    public override IDesignBehaviourView View => m_ADSDesignBehaviourView;

    protected override ADSDesignArgs CreateSpecificDesignArgs(Guid furnitureId, BundleContainerInfo bundleContainerInfo) => default;

    protected override void DesignSetConditions(ADSDesignArgs designArgs, Action<bool, int> onSuccess)
    {
        if (!World.IsOnline)
        {
            Note("CONNECTION FALED");
            IAPConnectionPresenter.Instance.Open();
            onSuccess(false, 0);
        }
        else if (AdvertisingManager.IsRewardedAdReady)
        {
            Note("ADS SHOW NOW!");
            // The answer comes later than this call returns. Its 1 is the value for analytics,
            // where a refusal gives 0.
            AdvertisingManager.ShowRewarded(this, "design", "design", () => onSuccess(true, 1));
        }
        else
        {
            NoAdAvailableWindow.Open();
            // This try is refused all the same; the request is for a later one.
            AdController.Instance.RequestAd(AdType.Rewarded);
            Note("ADS NOT LOADED");
            onSuccess(false, 0);
        }
    }

    static void Note(string line)
    {
        if (Globals.SendBuildLogs)
            EngineLog.Info($"BUILD LOG: {line}");
    }
}

public class ADSDesignBehaviourView : DesignBehaviourView<ADSDesignArgs>
{
    public ClipPlayer m_AdsIcon;
    public Clip m_AdActivateClip, m_AdDeactivateClip;

    /// <summary>
    /// An available design needs no advert, so here the icon plays its deactivate clip.
    /// </summary>
    protected override CTween SetAvailableStateTween(ADSDesignArgs designArgs, float tweenTime) => m_AdsIcon.DOClip(m_AdDeactivateClip, tweenTime);
    protected override CTween SetUnavailableStateTween(ADSDesignArgs designArgs, float tweenTime) => m_AdsIcon.DOClip(m_AdActivateClip, tweenTime);
}
