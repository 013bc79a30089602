using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.Ui;
using GameCore;
using Interfaces.Meta;
using Rewards;
using RorirIzido;
using RorirIzido.Extentions;
using InterfaceController = Game.Ui.InterfaceController;

namespace Meta.Hud;

/// <summary>What the home's windows give away, and its way to the counters.</summary>
static class Gifts
{
    /// <summary>Seconds after which the HUD, which comes for the rewards, is on its way in.</summary>
    public const float HudDelay = 0.15f;

    /// <summary>Seconds between one reward's departure and the next one's.</summary>
    const float Pace = 0.1f;

    /// <summary>Of what the HUD has no place for.</summary>
    const float FadeTime = 0.5f;

    const int FlightOrder = 101;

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

    /// <summary>Pictures of what was given fly to their places on the HUD, which come for them. Each counter changes when its reward arrives.</summary>
    public static CTween Flight(FlyCurrency burst, IEnumerable<(Reward Reward, Image Picture)> gifts)
    {
        var all = gifts.ToList();
        ShowPlacesOf(all.Select(gift => gift.Reward));
        return CTween.Group(all.Select((gift, i) => Departure(burst, gift.Reward, gift.Picture).SetDelay(HudDelay + i * Pace)));
    }

    public static void ShowPlacesOf(IEnumerable<Reward> rewards) =>
        World.Current.Find<InterfaceController>()?.AddActiveInterfaces(rewards.Select(reward => reward.GetInterfaceKey()));

    /// <summary>Where a reward flies to; null while the HUD doesn't show it.</summary>
    public static SceneObject PlaceOf(Reward reward) =>
        World.Current.Find<InterfaceController>() is { } hud && hud.TryGetInterfaceElement(reward.GetInterfaceKey(), out InterfaceElement place)
            && place is { m_IsActive: true } and IHasBodyInterface target ? target.GetBody() : null;

    static CTween Departure(FlyCurrency burst, Reward reward, Image picture)
    {
        // Out of the window, which may leave meanwhile.
        var start = picture.SceneObject;
        start.SetParent(Canvas.Above(start).SceneObject);
        var way = PlaceOf(reward) is { } place
            ? burst.Copy().Push(start, place, picture.Sprite, reward.VisualRewardsCount, FlightOrder, reward.UpdateViewCount)
            : CTween.Group(CTween.Action(reward.UpdateViewCount), picture.DOFade(0, FadeTime));
        return way.AddListenerOnComplete(() => start.Destroy());
    }

    /// <summary>From counts by the keys of rewards.</summary>
    public static SerializableRewardCollection Of(IDictionary<string, int> counts) =>
        new(counts?.Select(pair => new SerializableReward(pair.Key, pair.Value)) ?? []);
}
