/*
 * Sells one kind of booster at a time through a window cloned from a template. OpenPopupWithType
 * notes the index and fills the window, whose onApply leads to BuyBooster. That spends, adds and
 * saves within one SaveTogether call, then raises UpdateInfoDelegate so that the buttons count
 * anew. Code without a reference to the shop goes through the static instance.
 */
using System;
using System.Globalization;
using DataManagement;
using Engine;
using Game.Ui;
using MatchAudio;
using Rewards;

namespace GameCore;

/// <summary>Sells boosters for crystals, three at a time: in a level, and in the windows before one.</summary>
public sealed class BoosterShopController : Component
{
    public const int Amount = 3;

    /// <summary>
    /// The shop created last; null until the first one is created.
    /// </summary>
    static BoosterShopController instance;

    public BoostersData m_BoostersData;
    public BoosterPreviewWindow m_BoosterShopPanelTemplate;
    public SoundController m_BoughtSound;

    BoosterPreviewWindow _BoosterShopPanelWindow;

    /// <summary>
    /// Each new world starts with an empty handler, which drops old subscribers and lets the
    /// delegate be raised without a null check.
    /// </summary>
    static BoosterShopController() => World.OnNewWorld(() => UpdateInfoDelegate = () => { });

    /// <summary>Whoever changes the player's boosters raises it, so that the buttons follow.</summary>
    public static Action UpdateInfoDelegate { get; set; }

    /// <summary>The one on offer.</summary>
    public int boosterIndex { get; set; }

    /// <summary>
    /// Read the window through this property: the field may be null or hold a dead window, and then
    /// a new one is cloned.
    /// </summary>
    public BoosterPreviewWindow m_BoosterShopPanel => _BoosterShopPanelWindow = _BoosterShopPanelWindow.IfAlive() ?? CreateWindow();

    protected override void OnCreated() => instance = this;

    BoosterPreviewWindow CreateWindow()
    {
        var window = m_BoosterShopPanelTemplate.SceneObject.Clone(SceneObject).Get<BoosterPreviewWindow>();
        window.Name = m_BoosterShopPanelTemplate.Name;
        // Added once per clone, not per opening, so that one press buys once.
        window.onApply.Add(BuyBooster);
        return window;
    }

    public static void TryOpenPopupWithType(int index)
    {
        if (instance != null)
            instance.OpenPopupWithType(index);
    }

    public void OpenPopupWithType(int index)
    {
        var window = m_BoosterShopPanel;
        // Leaving before boosterIndex is set keeps the offer on show and the one that BuyBooster
        // sells the same.
        if (window.IsChanging)
            return;
        boosterIndex = index;
        if (m_BoostersData.TryGetBoosterInfo(index, out var model))
            window.SetBoosterView(model);
        // The index must lie within boosterPrice, which BuyBooster reads with it too.
        window.SetPrice(Repository.boosterPrice[index].ToString(CultureInfo.InvariantCulture));
        // In front of the window that has led here, wherever that hangs.
        SceneObject.SiblingIndex = SceneObject.Parent.Children.Count - 1;
        window.OpenWindow();
    }

    public void BuyBooster()
    {
        var index = boosterIndex;
        var scene = SceneObject.Scene.Name;
        var spending = new CurrencySpendArgs
        {
            Scene = World.ActiveScene.Name,
            Target = $"Booster №{index + 1}",
            Amount = Repository.boosterPrice[index],
            Message = $"scene: [{scene}]; object [booster_shop]",
        };
        // An inactive window ends the purchase before anything is spent.
        var isBought = m_BoosterShopPanel.IsActive && DataBase.SaveTogether(() =>
        {
            // Spending comes first: a refusal returns before a booster is added or the saves below
            // are reached.
            if (!Wallet.GetCurrency<Currency.Cristal>().Spend(spending.Amount, spending))
                return false;
            Profile.Boosters.AddBooster(new BoosterEarnArgs
            {
                Scene = scene,
                ReachType = "bonus",
                ReachValue = "bonus",
                Amount = Amount,
                BoosterType = $"{(BoosterType)index}",
                Reason = "bonus",
                AAB = "0",
                BoosterIndex = index,
            });
            Profile.Boosters.SetBoosterTutorialShown(index);
            SendLevelAnalitics(index);
            DataManager<CurrencyDataManager>.Save();
            DataManager<Repository>.Save();
            return true;
        });
        if (!isBought)
            return;
        // Must follow the purchase, since the buttons read their counts from the profile when this
        // is raised.
        UpdateInfoDelegate();
        m_BoughtSound.PlayIfAny();
        m_BoosterShopPanel.CloseWindow();
    }

    public static void SendLevelAnalitics(int booster_id)
    {
        var attempt = Profile.AnaliticsConteiner.GetCurrentTrying;
        attempt.SetBoosterBought(booster_id);
        Profile.AnaliticsConteiner.MergeLevelAnalitics(attempt);
    }
}

/// <summary>Shows a booster and says what it does.</summary>
public class BoosterPreviewWindow : DialogDirectionWindow
{
    public Text m_Title;
    public Text m_Body;
    public Text m_Price;
    public Image m_Icon;

    /// <summary>
    /// The price is set apart from this, as the model carries none.
    /// </summary>
    public virtual void SetBoosterView(IBoosterModel model)
    {
        m_Title.Content = model.BoosterName;
        m_Body.Content = model.BoosterDescription;
        m_Icon.Sprite = model.Icon;
    }

    public void SetPrice(string text) => m_Price.Content = text;
}
