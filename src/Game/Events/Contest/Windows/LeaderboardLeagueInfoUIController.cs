using System.Collections.Generic;
using Engine;
using Game.Delivery;
using Game.Ui;
using static Game.Ui.WindowManager.Window;

namespace Game.Events;

/// <summary>All leagues, the player's in colour.</summary>
public class LeaderboardLeagueInfoUIController : Component
{
    public WindowManager.Window m_MainWindow;
    public PopupPanel m_LeaguesIcons;
    public LeaderboardLeagueIcon m_LeaderboardLeagueIconSample;
    public Transform m_LeagueIconsParent;
    public Material m_GrayscaleMaterial;
    public Text m_RulesText;

    /// <summary>With a place for the last place that moves up.</summary>
    public LocalizedString m_RuleOfRise;

    /// <summary>With a place for the first place that moves down.</summary>
    public LocalizedString m_RuleOfDescent;

    public bool Initialized { get; private set; }

    /// <summary>Only the first call counts. The highest league is made first.</summary>
    public void SetLeagues((Sprite Icon, string Name)[] leagueInfos, int targetLeague)
    {
        if (Initialized)
            return;
        Initialized = true;
        m_MainWindow.AddListener(CallbackType.OnShow, m_LeaguesIcons.OpenPanel);
        m_MainWindow.AddListener(CallbackType.OnHide, m_LeaguesIcons.ClosePanel);
        for (var i = leagueInfos.Length - 1; i >= 0; i--)
        {
            var icon = m_LeaderboardLeagueIconSample.SceneObject.Clone(m_LeagueIconsParent.SceneObject);
            icon.Active = true;
            icon.Get<LeaderboardLeagueIcon>().SetLeague(leagueInfos[i].Icon, leagueInfos[i].Name, i == targetLeague ? null : m_GrayscaleMaterial);
        }
        m_LeaderboardLeagueIconSample.SceneObject.Active = false;
    }

    /// <summary>Nobody moves up from the highest league, or down from the lowest.</summary>
    public void SetRules(LeaderboardRoomInfo room)
    {
        List<string> rules = [];
        if (room.LeagueAfter(0) > room.League)
            rules.Add(m_RuleOfRise.Format(room.NextLeagueCap));
        if (room.LeagueAfter(room.PreviousLeagueCap) < room.League)
            rules.Add(m_RuleOfDescent.Format(room.PreviousLeagueCap + 1));
        m_RulesText.Content = string.Join(' ', rules);
    }

    [Operation] public void Colse() => m_MainWindow.CloseWindow();
}

public class LeaderboardLeagueIcon : Component
{
    public Image m_LeagueIconImage;
    public Text m_LeagueNameText;
    public SceneObject m_Shine;

    /// <summary>Without a material it is the player's, and shines.</summary>
    public void SetLeague(Sprite icon, string leagueName, Material material)
    {
        m_LeagueIconImage.Sprite = icon;
        m_LeagueIconImage.Material = material;
        m_LeagueNameText.Content = leagueName;
        m_Shine.Active = material == null;
    }
}
