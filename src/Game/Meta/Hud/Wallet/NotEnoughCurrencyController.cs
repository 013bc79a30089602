using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Ui;
using GameCore;
using GlobalExtentions.String;
using RorirIzido;
using Velmora.TowerOfChampions.Model;
using Velmora.TowerOfChampions.Presenter;

namespace Meta.Hud;

/// <summary>Tamsin says that the coins don't suffice, and points at the Play button, or at the tower while that takes the place of the levels.</summary>
public class NotEnoughCurrencyController : WindowManager.Window
{
    public Color m_HighlightColor = Color.White;
    public StartLevelController m_StartLevelController;
    public TowerOfChampionsWizard m_TowerOfChampionsWizard;
    public Text m_Text;

    /// <summary>Stands where the Play button does, in front of what darkens the room.</summary>
    public Button m_FakePlayButton;

    /// <summary>The same for the tower. Each button comes and goes with its parent, which holds its light and its arrow.</summary>
    public Button m_FakeTowerOfChampionsButton;

    /// <summary>With places for the amount that is missing, the piece and the level, and "&lt;currency_name&gt;".</summary>
    public LocalizedString m_NotEnoughGoldLocMask;

    /// <summary>The same for a player who has no level left.</summary>
    public LocalizedString m_VacationLocMask;

    public List<PopupPanel> m_Panels = [];

    Action onLeft;

    bool LeadsToTower =>
        m_TowerOfChampionsWizard is { IsInitialized: true } && DataManager<EventDataManager>.Data.GetEvent<TowerOfChampionsData>().IsActive;

    public override void Initialize()
    {
        m_FakePlayButton.OnClick.Add(DefaultOnClick);
        m_FakeTowerOfChampionsButton.OnClick.Add(DefaultOnClick);
    }

    public void DisplayNotEnoughCurrency<T>(string message) where T : Currency => OpenPanelWithText(message, null);

    /// <param name="count">The price.</param>
    /// <param name="furniture_name">What the player wanted.</param>
    /// <param name="currency_name">What it is paid with.</param>
    public void DisplayNotEnoughCurrency<T>(int count, string furniture_name, string currency_name) where T : Currency
    {
        var mask = LevelManager.Data.IsNextLevelOffered() ? m_NotEnoughGoldLocMask : m_VacationLocMask;
        OpenPanelWithText(GenerateText<T>(mask, count, furniture_name, Profile.GameLevel, currency_name), null);
    }

    /// <param name="text">What Tamsin says.</param>
    /// <param name="onClick">Runs when the player leaves, by the button or otherwise; at once when the panel doesn't open.</param>
    public void OpenPanelWithText(string text, Action onClick)
    {
        if (!TryOpenWindow())
        {
            onClick?.Invoke();
            return;
        }
        m_Text.Content = text;
        onLeft = onClick;
    }

    public string GenerateText<T>(string mask, int furniture_price, string furniture_name, int level_index, string currency_name) where T : Currency
    {
        var missing = furniture_price - Wallet.GetCurrencyCount<T>();
        return Shortfall(mask, missing, furniture_name, level_index, currency_name.Color(m_HighlightColor));
    }

    /// <summary>Fills any text that tells how much is missing for something.</summary>
    public static string Shortfall(string mask, int missing, string wanted, int level, string currency) =>
        LocalizedString.Fill(mask, missing, wanted, level).Replace("<currency_name>", currency).Replace("<sprite=4>", currency);

    protected override void OnOpen()
    {
        m_FakePlayButton.SceneObject.Parent.Active = !LeadsToTower;
        m_FakeTowerOfChampionsButton.SceneObject.Parent.Active = LeadsToTower;
    }

    protected override CTween OnOpenEffects() => CTween.Group(m_Panels.Select(panel => panel.ActivationTween(true)));

    protected override CTween OnCloseEffects() => CTween.Group(m_Panels.Select(panel => panel.ActivationTween(false)));

    protected override void OnClose()
    {
        var waiting = onLeft;
        onLeft = null;
        waiting?.Invoke();
    }

    void DefaultOnClick()
    {
        if (!TryCloseWindow())
            return;
        if (LeadsToTower)
            m_TowerOfChampionsWizard.Presenter.OpenView();
        else
            m_StartLevelController.OnClickPlayButton();
    }
}
