using System.Collections.Generic;
using Engine;
using Game.App;
using Game.Services;
using Game.Ui;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using Rewards;

namespace Meta.Hud;

/// <summary>The crystals that the players of either of two tests begin with. Who has played already gets them in a dialog.</summary>
public class InitialCapitalManager : BaseSceneModuleBehaviour, IABTestImpl
{
    public const int Crystals = 170;

    public ContentLoader m_WindowReference;
    public AnalyticsEvent m_AnalyticsEvent = new();
    public FlyCurrency m_FlyCurrency;

    ABTestImpl sumAddMovesTutorABTest;
    DialogWindow infoDialogWindow;
    ABCohort cohort;
    bool cannotShow;

    public string ABTestKey => "start_crystal";
    public override string Key => ABTestKey;

    public void SetABTestCohort(ABCohort cohort) => this.cohort = cohort;
    public void SetDefaultStatement() => cohort = ABCohort.A1;

    public override bool NeedViewModule()
    {
        if (cohort != ABCohort.B && sumAddMovesTutorABTest.Cohort != ABCohort.B || Profile.FirstCapitalReceivedCrystal)
            return false;
        if (Profile.GetCurrentLevel() > 1)
            return !cannotShow;
        Grant("normal", countersWait: false);
        return false;
    }

    public override void ViewModuleOnGameStart()
    {
        if (infoDialogWindow == null)
        {
            infoDialogWindow = new BehaviourFactory<DialogWindow>(m_WindowReference, Transform).Create();
            infoDialogWindow.IfAlive()?.onApply.Add(AppleWindow);
            infoDialogWindow.IfAlive()?.AddListener(WindowManager.Window.CallbackType.OnClosed, () => World.Post(PopModule));
        }
        cannotShow = infoDialogWindow.IfAlive()?.TryOpenWindow() != true;
        PopUnless(!cannotShow);
    }

    protected override void OnCreated()
    {
        sumAddMovesTutorABTest = new ABTestImpl("sum_add_moves_tutor");
        ABTestPresenter.RegisterImpl(this, true);
    }

    protected override void OnDestroyed()
    {
        ABTestPresenter.UnregisterImpl(this);
        ABTestPresenter.UnregisterImpl(sumAddMovesTutorABTest);
    }

    void AppleWindow()
    {
        // The player's copy in the cloud may have come meanwhile, with them.
        if (Profile.FirstCapitalReceivedCrystal)
        {
            infoDialogWindow.CloseWindow();
            return;
        }
        Grant("late", countersWait: true);
        var picture = infoDialogWindow.Get<SimpleRewardPreview>().m_IconImage;
        infoDialogWindow.TryCloseWindow(Gifts.Flight(m_FlyCurrency, [(CristalReward.Create(Crystals), picture)]));
    }

    void Grant(string method, bool countersWait)
    {
        var why = new CurrencyEarnArgs { Scene = "Meta", ReachType = "event", ReachValue = "initial_capital", Reason = method, AAB = ABTestKey };
        Gifts.Give([CristalReward.Create(Crystals)], why, () => Profile.FirstCapitalReceivedCrystal = true, countersWait);
        m_AnalyticsEvent.Log(new("novice_crystal", new Dictionary<string, object> { ["amount: "] = Crystals, ["method: "] = method }));
    }
}
