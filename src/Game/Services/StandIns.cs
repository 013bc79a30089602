using Engine;

namespace Game.Services;

// The least that a level needs of the adverts' offers, which are still to be built. Whoever builds them takes this out.

public sealed class RewardAdsGameWizard : Component
{
    public RewardAdsGamePresenter Presenter { get; private set; }
}

public sealed class RewardAdsGamePresenter : RewardAdsPresenter
{
    public bool BonusCrystalsEnabled { get; private set; }
    public float CrystalsModifier { get; private set; }
}
