using Content.Level;
using Game.Services;
using Meta.Hud;

namespace Content.Services;

/// <summary>Shows the buttons that lead to an interlude, in the windows that earlier features have added.</summary>
static class Adverts
{
    public static void AddTo(HomeScene home)
    {
        home.AddPart(new RewardAdsWizard { m_StartLevelController = home.Find<StartLevelController>(), m_LifeShopController = home.Find<LifeShopController>() });
        home.AddModule(new ADSceneModuleBehaviour());
    }

    public static void AddTo(LevelScene level) => level.Main.m_RewardAdsGameWizard = level.AddPart(new RewardAdsGameWizard { m_InterfaceController = level.Host });
}
