/*
 * Decides whether rewarded adverts are offered to the player at this moment, and dresses the start
 * level window with the booster on offer. Enabled first wants a network and a ready advert, then
 * collects a reason to refuse from WhyNotThisPlayer and WhyNoMore; a null reason means yes.
 * RewardAdsParams, read from JSON, carries the limits that both compare with the profile and the
 * session count. Derived presenters ask Enabled before they set anything up, and pass Offer each
 * window that should show the booster.
 */
using System.Linq;
using System.Text.Json.Serialization;
using DataManagement;
using Game.Foundation;
using GameCore;
using Meta.Hud;
using OvellPlugins;
using static System.FormattableString;
using static Game.Services.PlayerFacts;

namespace Game.Services;

/// <summary>What the remote settings offer for watching an advert, and to whom. Times are in seconds.</summary>
public sealed class RewardAdsParams : ILiveOpsParams
{
    [JsonPropertyName("start_level")] public int StartLevel;
    [JsonPropertyName("enabled")] public bool Enabled;
    [JsonPropertyName("max_count")] public int MaxCount;
    [JsonPropertyName("time_from_creation")] public int TimeFromCreation;
    [JsonPropertyName("purchase_interval")] public int PurchaseInterval;
    /// <summary>
    /// Counted from the last reward, not from the first: once this long has passed, WhyNoMore puts
    /// the count back to zero.
    /// </summary>
    [JsonPropertyName("reset_time")] public int ResetTime;
    [JsonPropertyName("add_booster")] public RewardAdsAdditionalBooster AdditionalBooster;
    [JsonPropertyName("extra_moves")] public RewardAdsExtraMoves ExtraMoves;
    [JsonPropertyName("bonus_crystals")] public RewardAdsBonusCrystals BonusCrystals;
    [JsonPropertyName("extra_lives")] public RewardAdsExtraLives ExtraLives;

    public bool Validate() => Enabled;
}

public struct RewardAdsAdditionalBooster
{
    [JsonPropertyName("enabled")] public bool Enabled;
    [JsonPropertyName("booster_type"), JsonConverter(typeof(JsonStringEnumConverter))] public AttributeType BoosterType;
    [JsonPropertyName("booster_subtype")] public int BoosterSubtype;
    [JsonPropertyName("booster_count")] public int Count;
}

public struct RewardAdsExtraMoves
{
    [JsonPropertyName("enabled")] public bool Enabled;
    [JsonPropertyName("moves")] public int Moves;
}

public struct RewardAdsBonusCrystals
{
    [JsonPropertyName("enabled")] public bool Enabled;
    [JsonPropertyName("modifier")] public float Modifier;
}

public struct RewardAdsExtraLives
{
    [JsonPropertyName("enabled")] public bool Enabled;
    [JsonPropertyName("lives")] public int Lives;
}

/// <summary>Knows whether this player is offered anything for an advert now.</summary>
public class RewardAdsPresenter : ISignatureItem
{
    public virtual string Signature => nameof(RewardAdsPresenter);

    public bool Enabled(RewardAdsParams offers)
    {
        if (WebManager.internetReachability == NetworkReachability.NotReachable || !AdvertisingManager.IsRewardedAdReady)
            return false;
        // The order matters, because WhyNoMore can reset the session's count: it runs just for a
        // player whom the first check lets through.
        var reason = WhyNotThisPlayer(offers) ?? WhyNoMore(offers);
        this.Log(reason ?? "ads presenter is active!");
        return reason is null;
    }

    /// <summary>The window makes room for the button itself.</summary>
    protected static void Offer(RewardAdsAdditionalBooster booster, StartLevelWindow window)
    {
        // Taken by reference, so that the three writes below land in the profile itself and not in
        // a local copy.
        ref var offered = ref Profile.Boosters.AdsBooster;
        offered.Type = booster.BoosterType;
        offered.Subtype = booster.BoosterSubtype;
        offered.Count = booster.Count;
        window.m_RewardButton.SceneObject.Active = true;
        var pictures = AttributeManager.Data.GetData(booster.BoosterType).presentation_image;
        // The subtype is an index into the pictures of the type. An index out of range, or an
        // empty place in the list, gives the gift picture instead.
        window.RewardButtonImage.Sprite = pictures.ElementAtOrDefault(booster.BoosterSubtype) ?? Art.Ui.GiftSmall;
        // A count of 3 shows as "×3"; a count of 1 or less shows no text.
        window.m_RewardButtonCount.Content = booster.Count > 1 ? Invariant($"×{booster.Count}") : "";
    }

    static string WhyNotThisPlayer(RewardAdsParams offers)
    {
        var registration = Profile.RegistrationDate;
        var purchase = DataManager<PurchasingDataManager>.Data.m_LastPurchaseDate;
        var now = TimeHelper.Now;
        if (!offers.Enabled)
            return "enabled: false";
        if (!Segment.RewardedEnabled)
            return "enabled in segment: false";
        // The start level itself is let in: with StartLevel 10, level 9 is refused and level 10
        // goes on to the next check.
        if (Profile.GameLevel < offers.StartLevel)
            return $"game level is {Profile.GameLevel}, and start level is {offers.StartLevel}";
        if (!KeptPeriod.IsOver(registration, offers.TimeFromCreation, now))
            return Invariant($"nowDateTime is {now}, and registration date is {registration}, diffInSeconds is {(now - registration).TotalSeconds}");
        if (!KeptPeriod.IsOver(purchase, offers.PurchaseInterval, now))
            return Invariant($"nowDateTime is {now}, and lastPurchaseDate is {purchase}, diffInSeconds is {(now - purchase).TotalSeconds}");
        return null;
    }

    string WhyNoMore(RewardAdsParams offers)
    {
        // The reset has to come before the count is read. With MaxCount 3, ResetTime 3600 and a
        // count of 3, the player is refused, as 3 < 3 is false; 3600 seconds after the last reward
        // the count becomes 0, and 0 < 3 lets the player in.
        if (Profile.TimeSinceReward.TotalSeconds >= offers.ResetTime)
        {
            this.Log("reset rewards count");
            AdvertisingManager.RewardAdsCountInSession = 0;
        }
        var count = AdvertisingManager.RewardAdsCountInSession;
        return count < offers.MaxCount ? null : $"rewards count is {count} and max count is {offers.MaxCount}";
    }
}
