/*
 * Connects the advert offers of the remote settings to the windows of a scene. A wizard registers
 * with LiveOpsPresenter when it starts and unregisters when it is destroyed; between the two,
 * UpdateParameters builds its presenter. The presenter's constructor does the whole setup: it asks
 * Enabled once, then wires each offer that is switched on. The home presenter works on the start
 * level window and the life shop, the level presenter on the lose panel, the extra turn panel and
 * the crystal bonus.
 */
using System;
using Engine;
using GameCore;
using Meta.Hud;
using OvellPlugins;

namespace Game.Services;

/// <summary>Switches a scene's offers on, once, when the remote settings have any.</summary>
public abstract class RewardAdsWizardBase<TPresenter> : Component, ILiveOpsImpl where TPresenter : RewardAdsPresenter
{
    /// <summary>Null while the remote settings offer nothing.</summary>
    public TPresenter Presenter { get; private set; }

    public string ImplKey => "ads_reward";
    public Type ParametersType => typeof(RewardAdsParams);

    public void UpdateParameters(ILiveOpsParams liveOpsParams)
    {
        // The pattern also turns away null and parameters of another type. The first enabled
        // settings win: a later update finds a presenter in place and leaves it as it is.
        if (liveOpsParams is RewardAdsParams { Enabled: true } offers)
            Presenter ??= Present(offers);
    }

    public void SetDefaultParameters() { }

    protected abstract TPresenter Present(RewardAdsParams offers);

    // Not before the windows' owners are there.
    protected override void OnStarted() => LiveOpsPresenter.RegisterImpl(this, updateParameters: true);
    protected override void OnDestroyed() => LiveOpsPresenter.UnregisterImpl(this);
}

/// <summary>At home: a booster before a level, and a life.</summary>
public sealed class RewardAdsWizard : RewardAdsWizardBase<RewardAdsMetaPresenter>
{
    public StartLevelController m_StartLevelController;
    public LifeShopController m_LifeShopController;

    protected override RewardAdsMetaPresenter Present(RewardAdsParams offers) => new(offers, m_StartLevelController, m_LifeShopController);
}

public sealed class RewardAdsMetaPresenter : RewardAdsPresenter
{
    public RewardAdsMetaPresenter(RewardAdsParams offers, StartLevelController startLevel, LifeShopController lifeShop)
    {
        // Leaving here still yields a presenter, just one with nothing wired, so a Presenter that
        // is not null does not prove that an offer is on.
        if (!Enabled(offers))
            return;
        if (offers.AdditionalBooster is { Enabled: true } booster)
        {
            this.Log("setup AdditionalBooster");
            // Offer fills this slot when a window arrives; until then it must not hold the booster
            // of an earlier offer.
            Profile.Boosters.AdsBooster.Reset();
            startLevel.OnAddWindow += window => Offer(booster, window);
            if (LevelManager.HasLevel)
                startLevel.AsyncGetStartLevelWindow(window => Offer(booster, window));
        }
        if (offers.ExtraLives.Enabled)
        {
            this.Log("setup ExtraLives");
            lifeShop.SetupRewardButton(offers.ExtraLives.Lives, rewardEnabled: true);
        }
    }
}

/// <summary>In a level: more moves, a booster for the next try, and more crystals.</summary>
public sealed class RewardAdsGameWizard : RewardAdsWizardBase<RewardAdsGamePresenter>
{
    public InterfaceController m_InterfaceController;

    protected override RewardAdsGamePresenter Present(RewardAdsParams offers) => new(offers, m_InterfaceController);
}

public sealed class RewardAdsGamePresenter : RewardAdsPresenter
{
    public RewardAdsGamePresenter(RewardAdsParams offers, InterfaceController windows)
    {
        if (!Enabled(offers))
            return;
        if (offers.AdditionalBooster is { Enabled: true } booster)
        {
            this.Log("setup AdditionalBooster");
            // ReplayWindow is read when the callback runs, not now while the panel is being set
            // up.
            windows.LosePanel.OnReplayPanelCreate(() => Offer(booster, windows.LosePanel.ReplayWindow));
        }
        if (offers.ExtraMoves.Enabled)
        {
            this.Log("setup ExtraMoves");
            windows.ExtraTurnPanel.EnableRewardMode(offers.ExtraMoves.Moves);
        }
        if (offers.BonusCrystals.Enabled)
        {
            this.Log("setup BonusCrystals");
            (BonusCrystalsEnabled, CrystalsModifier) = (true, offers.BonusCrystals.Modifier);
        }
    }

    public bool BonusCrystalsEnabled { get; }
    /// <summary>
    /// Stays 0 while BonusCrystalsEnabled is false, so check the flag before multiplying by it.
    /// </summary>
    public float CrystalsModifier { get; }
}
