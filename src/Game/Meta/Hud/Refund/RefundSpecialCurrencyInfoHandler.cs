/*
 * Works out what the leftover coins of a special room's event are worth and pays it. Readiness,
 * display and claim all go through GetRefundRewards, which reads the amount anew each time, so
 * there is no cached result to keep in step. Once the claim has dropped the amount, the module is
 * no longer ready, and another claim pays nothing.
 */
using System.Collections.Generic;
using DataManagement;
using Engine;
using Meta.Hud;
using Rewards;

namespace Velmora.RefundSpecialCurrency;

public interface IRefundSpecialCurrencyInfoHandler
{
    SpecialRoomEventData EventData { get; }

    List<Reward> GetRefundRewards();
    void ClaimRefundSpecialCurrencyReward();
}

/// <summary>Turns the coins that an event's end took away into rewards, once.</summary>
public class RefundSpecialCurrencyInfoHandler : IRefundSpecialCurrencyInfoHandler
{
    const string Reason = "refund_special_currency";

    IRefundSpecialCurrencyInfo _info;

    public SpecialRoomEventData EventData => DataManager<EventDataManager>.Data.GetEvent<SpecialRoomEventData>();

    /// <summary>
    /// Null or invalid settings are ignored, and those accepted before stay in force.
    /// </summary>
    public void SetInfo(IRefundSpecialCurrencyInfo info)
    {
        if (info?.Validate() == true)
            _info = info;
    }

    public bool ModuleIsReady() => GetRefundRewards().Count > 0;

    /// <summary>
    /// A null entry compares as false and is passed over. A range of 10 to 50 holds 10 and 50, but
    /// not 51.
    /// </summary>
    public bool IsInRange(RefundSpecialElementInfo range) => range?.m_MinValue <= EventData.NotRefundCurrency && EventData.NotRefundCurrency <= range.m_MaxValue;

    /// <summary>For the amount as it is now: an event may end after the settings have come.</summary>
    public List<Reward> GetRefundRewards()
    {
        if (_info?.Enabled() != true || EventData.NotRefundCurrency <= 0)
            return [];
        // No matching range, a range without rewards and rewards that can't be read all give an
        // empty list, which ModuleIsReady takes as nothing to refund.
        return _info.RefundList.Find(IsInRange)?.m_RewardList is { } list && list.TryDeserialize(out var rewards) ? rewards.m_Rewards : [];
    }

    public void ClaimRefundSpecialCurrencyReward()
    {
        if (!ModuleIsReady())
        {
            EngineLog.Info(nameof(ClaimRefundSpecialCurrencyReward));
            return;
        }
        var why = new CurrencyEarnArgs { Scene = "Meta", ReachType = Reason, ReachValue = Reason, Reason = Reason, AAB = "0" };
        // The rewards are worked out while the amount is still there; after the drop, the same
        // call would find none.
        Gifts.Give(GetRefundRewards(), why, EventData.DropNotRefundedCurrency, countersWait: true);
    }
}
