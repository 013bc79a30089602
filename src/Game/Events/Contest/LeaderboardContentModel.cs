using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Delivery;
using GameCore;
using Meta.Story;
using Rewards;

namespace Game.Events;

public class EventTargets : Dictionary<PureGemColors, Sprite>;
public class LeagueIconDictionary : Dictionary<League, Sprite>;
public class LeagueLocalizations : Dictionary<League, LocalizedString>;

/// <summary>The contest's pictures and words, and the prize for entering.</summary>
public class LeaderboardContentModel : Record
{
    public EventTargets m_EventTargets = [];
    public LeagueIconDictionary m_LeagueFlags = [], m_LeagueIcons = [];
    public LeagueLocalizations m_LeagueNames = [];

    /// <summary>By place, for the button of the HUD.</summary>
    public List<Sprite> m_PlaceButtonIcons = [];
    public Sprite m_DefaultButtonIcon;
    public RewardCollection m_EntryReward;
    public LocalizedString m_RegistrationCompletedText, m_OnTimersCompletedText;

    /// <summary>Titles: over the prize for entering, and over that of a place.</summary>
    public LocalizedString m_RegistrationReward, m_RewardTitle;
    public List<LocalizedString> m_Top3RewardSubtitles = [];

    /// <summary>With a place for the league and one for the place.</summary>
    public LocalizedString m_ResultText;

    public float m_LoaderPanelMinActiveDuration = 1;
    public DialogCharacterWizard.Settings m_LeftCharacterSettings;

    public bool GetEventTarget(PureGemColors color, out Sprite sprite) => m_EventTargets.TryGetValue(color, out sprite);
    public bool GetLeagueIcon(League league, out Sprite sprite) => m_LeagueIcons.TryGetValue(league, out sprite);
    public bool GetLeagueFlag(League league, out Sprite sprite) => m_LeagueFlags.TryGetValue(league, out sprite);
    public bool GetPlaceButtonIcon(int place, out Sprite sprite) => (sprite = m_PlaceButtonIcons.ElementAtOrDefault(place)) is not null;

    public Sprite FirstOrDefaultEventTarget() => m_EventTargets.Values.FirstOrDefault();
    public Sprite FirstOrDefaultLeagueIcon() => m_LeagueIcons.Values.FirstOrDefault();
    public Sprite FirstOrDefaultLeagueFlag() => m_LeagueFlags.Values.FirstOrDefault();

    public string GetLeagueName(League league) => m_LeagueNames.TryGetValue(league, out var name) ? name : league.ToString();

    public Sprite TargetOf(LeaderboardRoomInfo room) => GetEventTarget(room.Target, out var sprite) ? sprite : FirstOrDefaultEventTarget();
    public Sprite IconOf(League league) => GetLeagueIcon(league, out var sprite) ? sprite : FirstOrDefaultLeagueIcon();
}
