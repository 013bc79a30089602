/*
 * Finds the boosters that the current level unlocks and opens a window for one not yet presented.
 * InitializationTween queues a Present for each of them; Present opens the window, fills it and
 * then stores the booster as unlocked, which is also the mark that it was shown. A booster's index
 * is its position in boosterUnlockLevel, DescriptionsName and BoosterView alike.
 */
using System.Linq;
using DataManagement;
using Engine;
using Game.Ui;
using GameCore;
using RorirIzido;

namespace RarozUzod.Legacy;

/// <summary>Presents a booster on the level that unlocks it, once.</summary>
public class BoosterUnlockPopupController : Component
{
    /// <summary>By booster.</summary>
    public string[] DescriptionsName = [];
    public Text DescriptionText;
    public Sprite[] BoosterView = [];
    public Image BoosterIcon;
    public WindowManager.Window boosterPopup;
    public int curBoosterIndex;
    public int m_Order = 15;

    public int Order => m_Order;

    static Repository.BoostersInfo Boosters => Profile.m_Boosters;

    /// <summary>Of boosters that share a level, the first gets the window; the others wait for another time.</summary>
    public CTween InitializationTween() => CTween.Queue(Repository.boosterUnlockLevel.Index()
        .Where(booster => booster.Item == LevelManager.Data.currentLevelId && !wasBoosterUnlockShown(booster.Index))
        .Select(booster => CTween.Action(() => Present(booster.Index))));

    /// <summary>
    /// Both arrays need an entry at this index, or the lookup throws.
    /// </summary>
    public void InitPopup(int index)
    {
        curBoosterIndex = index;
        DescriptionText.Content = DescriptionsName[index];
        BoosterIcon.Sprite = BoosterView[index];
    }

    public bool wasBoosterUnlockShown(int index) => Boosters.isBoosterUnlocked(index);

    public void SetBoosterUnlockShowen(int index)
    {
        Boosters.SetBoosterUnlocked(index);
        DataManager<Repository>.Save();
    }

    void Present(int index)
    {
        // A window that doesn't open leaves the booster unmarked, so a later run can present it.
        // With unlock levels 5, 9, 9 on level 9, booster 1 is marked and booster 2 stays due.
        if (!boosterPopup.TryOpenWindow())
            return;
        InitPopup(index);
        SetBoosterUnlockShowen(index);
    }
}
