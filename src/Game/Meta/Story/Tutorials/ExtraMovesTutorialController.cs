using System;
using DataManagement;
using Engine;
using Game.Services;
using RorirIzido;

namespace Meta.Story;

/// <summary>Shows a new player, once, how to buy more moves. Its movie has to wait for a tap, for its end spends crystals.</summary>
public class ExtraMovesTutorialController : Component, IABTestImpl
{
    public MovieBehaviour m_UseTutorial;

    /// <summary>Takes away what that one shows.</summary>
    public MovieBehaviour m_Clearing;

    /// <summary>The movie's step that waits for the tap.</summary>
    public TriggerOperationFrame m_Tap;

    /// <summary>Set by whoever shows the offer: its window is made late, and has two layouts.</summary>
    public Rectangle m_BuyButtonExtraMoves;

    /// <summary>While it is shown.</summary>
    CTween lesson;
    bool isDeclined;

    public ABCohort CurrentVariantKey { get; private set; }

    public string ABTestKey => BuiltInABTestInfo.SUM_ADD_MOVES_TUTOR;

    public bool IsShow => CurrentVariantKey == ABCohort.B && !Profile.m_ExtraMovesTutorial && !DataManager<PurchasingDataManager>.Data.UserPuchasedOnce();

    /// <summary>Who has bought moves needs no telling.</summary>
    public static void CheckPayExtraTurn()
    {
        if (Profile.m_ExtraMovesTutorial)
            return;
        Profile.m_ExtraMovesTutorial = true;
        DataManager<Repository>.Save();
    }

    public void SetABTestCohort(ABCohort cohort) => CurrentVariantKey = cohort;
    public void SetDefaultStatement() => CurrentVariantKey = ABCohort.A1;

    public void ShowUseTutorial(Action action)
    {
        if (!IsShow)
            return;
        isDeclined = false;
        m_UseTutorial.SetTarget(m_BuyButtonExtraMoves.SceneObject);
        lesson = m_UseTutorial.BuildMovie();
        CTween.Queue(lesson, m_Clearing.BuildMovie()).AppendCallback(() =>
        {
            lesson = null;
            if (!isDeclined)
                action?.Invoke();
        }).AppendCallback(CheckPayExtraTurn).Play();
    }

    /// <summary>The player would rather do something else: the movie breaks off, and nothing is bought.</summary>
    public void Decline()
    {
        // Another lesson may be using the same trigger.
        if (lesson is null)
            return;
        isDeclined = true;
        lesson.Destroy(complete: false);
        m_Tap.Uncover();
    }

    protected override void OnCreated() => ABTestPresenter.RegisterImpl(this, updateCohort: true);
    protected override void OnDestroyed() => ABTestPresenter.UnregisterImpl(this);
}
