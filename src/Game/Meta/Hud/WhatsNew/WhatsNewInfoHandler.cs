/*
 * Decides whether the news of a version is due and hands out its gift. SetInfo supplies the news,
 * and ModuleIsReady tests it against the player's profile and the claimed versions.
 * ClaimNewVersionReward repeats that test before it gives anything.
 */
using DataManagement;
using Meta.Hud;

namespace Velmora.WhatsNew;

public interface IWhatsNewInfoHandler
{
    IWhatNewInfo WhatsNewInfo { get; }

    void ClaimNewVersionReward();
}

/// <summary>News are for players who knew another version than the one that they play, and their gift is given once.</summary>
public class WhatsNewInfoHandler : IWhatsNewInfoHandler
{
    const string _defaultVersion = "0.0.0";

    public IWhatNewInfo WhatsNewInfo { get; private set; }

    public WhatsNewEventData VersionData => DataManager<EventDataManager>.Data.GetEvent<WhatsNewEventData>();

    public void SetInfo(IWhatNewInfo info) => WhatsNewInfo = info;

    /// <summary>
    /// False without news or registered versions. With news of 1.5 in app 1.5, a list of 0.0.0 and
    /// 1.5 fails, while one that also has 1.4 passes.
    /// </summary>
    public bool ModuleIsReady() =>
        WhatsNewInfo is { } news && news.Validate() && Letters.HasTextOf(news.NewVersionNewsText)
        && Profile.GameLevel >= news.MinLevel
        && Profile.RegisteredVersions?.Exists(version => version != news.NewVersionNumber && version != _defaultVersion && version != $"{Globals.AppVersion}") == true
        && !VersionData.IsVersionRewardClaimed(news.NewVersionNumber);

    public void ClaimNewVersionReward()
    {
        if (!ModuleIsReady())
            return;
        // Kept in a local, so that the callback records the version given even if SetInfo brings
        // other news meanwhile.
        var version = WhatsNewInfo.NewVersionNumber;
        var why = new CurrencyEarnArgs { Scene = "Meta", ReachValue = version, Reason = "WhatsNew" };
        Gifts.Give(Gifts.Of(WhatsNewInfo.NewVersionRewards).Deserialize(), why, () => VersionData.AddVersion(version), countersWait: true);
    }
}
