using System;
using DataManagement;
using DataManagement.JsonData;
using Engine;
using Game.Services;
using Meta.Rooms;
using Testing.Extentions;

namespace Game.Delivery;

/// <summary>Brings the remote settings and gives each section to whoever keeps it. A failure leaves all as it was.</summary>
public class RemoteSettingsDownloadingOperation(ICoroutineRunner runner) : LoadingOperation
{
    const int Timeout = 5;
    const int MostDaysAway = 36500;

    public override string Id => "brisq_remote_settings";
    public override ulong Size => 200000;

    public override void Run() => Run(runner, WebManager.RequestRoutine<OvellJson>(
        ProjectRemoteSettings.AddressOf(ProjectRemoteSettings.MANIFEST_API, Globals.AppVersion.ToString()), Timeout, Converter.Engine,
        progress => Progress = progress, (answer, _, _) =>
        {
            var isGood = answer is { error: null or "", data: not null };
            if (isGood)
                Apply(answer.data);
            Complete(isGood);
        }));

    static void Apply(ProjectRemoteSettings.Json document)
    {
        ProjectRemoteSettings.SetCachedBundlesDirectoryFrom(document);
        Utils.SetRemotePassword(document.password);

        DataBase.SaveTogether(() =>
        {
            DataManager<PurchasingDataManager>.Data.m_OfferJson = document.offer_info;
            DataManager<PurchasingDataManager>.Data.SaveUnmarked();
            if (document.special_event_info is { } special)
            {
                DataManager<EventDataManager>.Data.GetEvent<SpecialRoomEventData>().PushSpecialRoomEventData(special);
                DataManager<EventDataManager>.Data.SaveUnmarked();
                World.Current.Storage.Values.Set("special_event_indo_bolts_count", special.bolts_count);
                World.Current.Storage.Values.Set("special_event_indo_drop_chance", special.drop_chance);
            }
            if (document.holiday is { } holiday && HasRoomFor(holiday))
            {
                DataManager<EventDataManager>.Data.GetEvent<HolidayEventData>().PushSpecialRoomEventData(holiday);
                DataManager<EventDataManager>.Data.SaveUnmarked();
            }
            if (document.feed_kitten_info is { } kitten)
            {
                DataManager<EventDataManager>.Data.GetEvent<FeedKittenEventData>().PushEventData(kitten);
                DataManager<EventDataManager>.Data.SaveUnmarked();
            }
            if (document.game_rewards_info is { } rewards)
            {
                GameRewardJsonData.Data.SetInfo(rewards);
                GameRewardJsonData.Save();
            }
            Profile.SetCritIntervalBetweenVisits(TimeSpan.FromDays(Math.Clamp(document.welcom_back_delay, 0, MostDaysAway)));
            Profile.SaveUnmarked();
        });
    }

    /// <summary>Another one would take the coins of the holiday that runs, and close its room.</summary>
    static bool HasRoomFor(Holiday holiday)
    {
        if (!BaseRoomCollection.TryGet<HolidayRoomCollection>(out var rooms) || rooms.TryGetRoomInfo(holiday.index, out _))
            return true;
        EngineLog.Warning($"The remote settings' holiday is for room {holiday.index}, which this game doesn't have.");
        return false;
    }
}
