/*
 * Carries out the lessons that BoosterTutorialController asks for, in two ways. The controller
 * calls AddInitialResources before PlayInfoTutorial and does the saving itself, so a variant only
 * changes the stock or the wallet. The simple variant gives boosters and shows them in a preview;
 * the progressive one gives crystals and leads into the shop. Both teach the use through
 * LeadToPad. A lesson calls onComplete even when it has nothing to show, as the controller relies
 * on that to mark the use lesson.
 */
using System;
using System.Linq;
using Engine;
using Game.Delivery;
using GameCore;
using Meta.Hud;
using static Game.Ui.WindowManager.Window;

namespace Meta.Story;

/// <summary>One way to teach a booster in the window before a level.</summary>
public abstract class BoosterTutorialVariant : Component
{
    public StartLevelController m_StartLevelController;

    public abstract void PlayInfoTutorial(int boosterIndex, Action onComplete);
    public abstract void PlayUseTutorial(int boosterIndex, Action onComplete);
    public abstract void AddInitialResources(int boosterIndex);

    /// <summary>Aims the movie at the booster's place in the open window, and then chooses the booster.</summary>
    protected void LeadToPad(MovieBehaviour movie, int index, Action onComplete)
    {
        // An index outside BButtons, an empty slot and a pad that isn't active all end here.
        // onComplete still runs, so the lesson counts as finished though no booster was chosen.
        if (m_StartLevelController.BButtons.ElementAtOrDefault(index) is not { SceneObject.ActiveInScene: true } pad)
        {
            onComplete();
            return;
        }
        movie.SetTarget(pad.SceneObject);
        // The booster is chosen when the movie has ended, and only then is completion told.
        movie.BuildMovie().AppendCallback(() => m_StartLevelController.UseBooster(index)).AppendCallback(onComplete).Play();
    }
}

/// <summary>Shows the booster, and gives three.</summary>
public class SimpleBoosterTutorial : BoosterTutorialVariant
{
    public BoostersData m_BoosterData;
    public BoosterPreviewWindow m_BoosterPreviewWindow;
    public MovieBehaviour m_BoosterTutorial;
    public LocalizedString m_NewBooster = new();

    public override void AddInitialResources(int boosterIndex)
    {
        StartBoosters.Give(boosterIndex, BoosterShopController.Amount);
        BoosterShopController.UpdateInfoDelegate?.Invoke();
    }

    public override void PlayInfoTutorial(int boosterIndex, Action onComplete)
    {
        // Without data for the index no window opens and the lesson ends at once; the controller
        // has handed out the boosters by then.
        if (!m_BoosterData.TryGetBoosterInfo(boosterIndex, out var model))
        {
            onComplete();
            return;
        }
        m_BoosterPreviewWindow.SetBoosterView(new BoosterModelTemp(model.Icon, m_NewBooster, model.BoosterDescription));
        m_BoosterPreviewWindow.AddListener(CallbackType.OnClosed, Closed);
        m_BoosterPreviewWindow.OpenWindow();

        void Closed()
        {
            // The window outlives the lesson, so a listener left behind would call this onComplete
            // again at the next closing.
            m_BoosterPreviewWindow.RemoveListener(CallbackType.OnClosed, Closed);
            onComplete();
        }
    }

    public override void PlayUseTutorial(int boosterIndex, Action onComplete) => LeadToPad(m_BoosterTutorial, boosterIndex, onComplete);
}

/// <summary>Gives what the booster costs, and leads the player through buying it.</summary>
public class ProgressiveBoosterTutorial : BoosterTutorialVariant
{
    public BoosterShopController m_BoosterShopController;

    /// <summary>The second and the third play before and after the shop opens.</summary>
    public MovieBehaviour m_UseBoosterTutorial, m_AddCristalsTutorial0, m_AddCristalsTutorial1;

    public string[] m_TopInterface = [];
    public Game.Ui.InterfaceController m_InterfaceController;

    static Currency Crystals => Wallet.GetCurrency<Currency.Cristal>();

    public override void AddInitialResources(int boosterIndex)
    {
        // As uint, a negative index is too large as well, so an index without a price earns
        // nothing.
        if ((uint)boosterIndex >= Repository.boosterPrice.Length)
            return;
        var why = new CurrencyEarnArgs { Scene = "Meta", ReachType = "tutor", ReachValue = $"booster {boosterIndex}", Reason = "tutor_complete", AAB = "booster_tutor" };
        // Earns exactly the price of one booster: if it costs 60, the player gets 60 and can pay
        // for it in the shop.
        Crystals.Earn(Repository.boosterPrice[boosterIndex], why, sendCallback: false);
    }

    /// <summary>
    /// Plays the first movie, opens the shop, waits 0.3, plays the second movie and then calls
    /// onComplete. Both movies are built during this call, so the second is built before the shop
    /// has opened.
    /// </summary>
    public override void PlayInfoTutorial(int boosterIndex, Action onComplete) => m_AddCristalsTutorial0.BuildMovie()
        .AppendCallback(() => m_BoosterShopController.OpenPopupWithType(boosterIndex))
        .AppendInterval(0.3f)
        .Append(m_AddCristalsTutorial1.BuildMovie())
        .AppendCallback(onComplete).Play();

    public override void PlayUseTutorial(int boosterIndex, Action onComplete) => LeadToPad(m_UseBoosterTutorial, boosterIndex, onComplete);

    [Operation] public void UpdateViewedCount() => Crystals.UpdateViewedCount();
    [Operation] public void ShowTopInterface() => m_InterfaceController.SetActiveInterfaces(m_TopInterface);
}
