using Engine;
using Game.Shop;
using Meta.Rooms;
using Rewards;

namespace Game.Events;

public class HolidayGameEventController : RoomGameEventController
{
    /// <summary>May be missing.</summary>
    public X2HolidayOfferGameWizard m_Wizard;

    protected override (int, float) Supply => (RoomEvents.Holiday.HolidayInfo.bolts_count, RoomEvents.Holiday.HolidayInfo.drop_chance);

    public override int GetAttributeIndex() => 1;

    public override RewardCollection GetCollection()
    {
        if (m_Wizard.IfAlive()?.Presenter?.OfferIsActive() == true && Rewards.TryGetReward(out HolidayReward coins))
            coins.Multiplier = 2;
        return base.GetCollection();
    }

    protected override bool IsPlayable(bool isGateOpen) => RoomEvents.IsPlayable(RoomType.Holiday, isGateOpen);
    protected override Reward NewReward() => HolidayReward.Create(0, HolidayIconsProvider.Icon.IfAlive() ?? RewardsIconAsset.IconOf(Reward.TypeToKey<HolidayReward>()));
}
