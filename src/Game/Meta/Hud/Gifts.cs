using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Game.Foundation;
using GameCore;
using Rewards;

namespace Meta.Hud;

/// <summary>What the home's windows give away.</summary>
static class Gifts
{
    /// <summary>Gives the rewards and notes that it did. Both reach the disk as one, so that nothing is given twice or lost.</summary>
    /// <param name="rewards">What is given.</param>
    /// <param name="why">For analytics.</param>
    /// <param name="markAsGiven">May change any set of the player's data but the rooms.</param>
    /// <param name="countersWait">Until the rewards have flown to them.</param>
    public static void Give(IEnumerable<Reward> rewards, CurrencyEarnArgs why, Action markAsGiven, bool countersWait = false)
    {
        DataBase.SaveTogether(() =>
        {
            markAsGiven();
            foreach (var reward in rewards)
                if (countersWait)
                    reward.EarnWithoutUpdate(why);
                else
                    reward.EarnTheReward(why);
            DataManager<CurrencyDataManager>.Save();
            DataManager<Repository>.Save();
            DataManager<EventDataManager>.Save();
            DataManager<PurchasingDataManager>.Save();
        });
        BoosterShopController.UpdateInfoDelegate?.Invoke();
    }

    /// <summary>From counts by the keys of rewards.</summary>
    public static SerializableRewardCollection Of(IDictionary<string, int> counts) =>
        new(counts?.Select(pair => new SerializableReward(pair.Key, pair.Value)) ?? []);
}
