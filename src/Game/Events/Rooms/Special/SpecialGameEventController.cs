using Meta.Rooms;
using Rewards;

namespace Game.Events;

public class SpecialGameEventController : RoomGameEventController
{
    protected override (int, float) Supply =>
        (World.Storage.Values.GetInt("special_event_indo_bolts_count", 5), World.Storage.Values.GetFloat("special_event_indo_drop_chance", 0.5f));

    public override int GetAttributeIndex() => 0;

    // A board has room for one event's coins, and the holiday's go first.
    protected override bool IsPlayable(bool isGateOpen) => !RoomEvents.IsPlayable(RoomType.Holiday, isGateOpen: true) && RoomEvents.IsPlayable(RoomType.Special, isGateOpen);

    protected override Reward NewReward() => BoltReward.Create(0, RewardsIconAsset.IconOf(Reward.TypeToKey<BoltReward>()));
}
