using Game.App;

namespace Game.Services;

/// <summary>Shows one advert on coming home from a level, when one is due and at hand.</summary>
public sealed class ADSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public int m_GameSceneIndex = 2;

    bool _isViewed;

    public override string Key => "ads";
    public int ViewOrder => 1;

    public override bool NeedViewModule()
    {
        if (BaseSceneController.PreviousSceneIndex != m_GameSceneIndex)
            return false;
        if (AdvertisingManager.InterstitialAdsEnabled() && AdvertisingManager.IsInterAdReady)
            return !_isViewed;
        AdController.Instance.RequestAd(AdType.Interstitial);
        return false;
    }

    public override void ViewModuleOnGameStart()
    {
        if (Show() is { IsCompleted: false } advert)
            advert.OnAdsCompleted += PopModule;
        else
            PopModule();
    }

    InterstitialRuntimeAds Show()
    {
        if (!AdvertisingManager.InterstitialAdsEnabled())
            return null;
        if (!AdvertisingManager.IsInterAdReady)
        {
            AdController.Instance.RequestAd(AdType.Interstitial);
            return null;
        }
        _isViewed = true;
        return AdvertisingManager.ShowAds<InterstitialRuntimeAds>(new InterstitialAdsRequestArgs(AdType.Interstitial, "meta_enter"));
    }
}
