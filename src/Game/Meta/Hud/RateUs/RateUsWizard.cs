/*
 * Lets live-ops settings decide at which levels the player is asked for a rating. Accepted
 * parameters make the wizard build a presenter, whose logic derives the next due level from the
 * number of refusals. The scene module asks that logic after a won level and, if a request is due,
 * opens the presenter and leaves the queue through its callback. Without accepted parameters there
 * is no presenter, and the module isn't shown.
 */
using System;
using System.Linq;
using System.Text.Json.Serialization;
using Engine;
using Game.App;
using Game.Services;
using Meta.Hud;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using Velmora.RateUs.WithAnswers;

namespace Velmora.RateUs.LiveOps;

public interface IRateUsLiveOpsInfo : ILiveOpsParams
{
    /// <summary>The levels of the first requests.</summary>
    int[] RtgLevels { get; }

    /// <summary>The levels between all later ones.</summary>
    int RtgStep { get; }
}

public class RateUsLiveOpsInfo : IRateUsLiveOpsInfo
{
    [JsonPropertyName("rtg_levels")] public int[] RtgLevels { get; set; }
    [JsonPropertyName("rtg_step")] public int RtgStep { get; set; }

    /// <summary>
    /// The logic depends on both rules: it takes the last level of the list, and a step of 0
    /// wouldn't move the due level on after a refusal.
    /// </summary>
    public bool Validate() => RtgLevels is { Length: > 0 } && RtgStep > 0;
}

public class RateUsLiveOpsLogic(IRateUsLiveOpsInfo _rateUsInfo, IRateUsApplyHandler _applyHandler, IRateUsDeclineHandler _declineHandler) : IRateUsLogic
{
    /// <summary>
    /// A sorted copy, so the settings may list the levels in any order. Duplicates stay, and each
    /// takes up one refusal.
    /// </summary>
    readonly int[] levels = [.. _rateUsInfo.RtgLevels.Order()];

    public bool IsValidToShow()
    {
        var refusals = Profile.GetRequestDeclineCount();
        // With levels 5 and 12 and a step of 10, no refusal gives 5, one gives 12, two give 12 +
        // 10 * 1 = 22 and three give 32. The cast to long keeps a large step times many refusals
        // from overflowing.
        var due = refusals < levels.Length ? levels[refusals] : levels[^1] + (long)_rateUsInfo.RtgStep * (refusals - levels.Length + 1);
        return !Profile.IsUserRateUs() && Profile.GameLevel >= due;
    }

    public void RegisterApply() => _applyHandler.RegisterApply();
    /// <summary>
    /// The handler gets this logic so that it can go on refusing until IsValidToShow is false. In
    /// the example above, if each refusal counts one, a first refusal at level 25 passes 12 and 22
    /// and stops at three, so the next request waits for level 32.
    /// </summary>
    public void RegisterDecline() => _declineHandler.RegisterDecline(this);
}

public class RateUsWizard : Component, ILiveOpsImpl
{
    public const string RATE_THE_GAME = "rate_the_game";

    public ContentLoader m_ViewReference;
    public Transform m_ViewParent;

    /// <summary>Missing unless the service says when to ask, and where both answers lead.</summary>
    public IRateUsPresenter Presenter { get; private set; }

    public string ImplKey => RATE_THE_GAME;
    public Type ParametersType => typeof(RateUsLiveOpsInfo);

    public void UpdateParameters(ILiveOpsParams parameters)
    {
        // Anything that fails a check is dropped and leaves the present presenter in place. Both
        // contacts are needed because the conversation can end at the store page or in a mail.
        if (parameters is RateUsLiveOpsInfo info && info.Validate() && Contacts.Current is { HasStorePage: true, HasSupportMail: true })
            HandleInfo(info);
    }

    public void SetDefaultParameters() { }

    public void HandleInfo(IRateUsLiveOpsInfo info) => Presenter = new RateUsWithAnswersPresenter(
        new BehaviourFactory<IRateUsDialogPanel>(m_ViewReference, m_ViewParent),
        new RateUsLiveOpsLogic(info, new RateUsApplyHandler(), new RateUsDeclineHandler()),
        new AnalyticGroupAdapter(AnalyticsManager.GetAdapter<EventAnalyticsAdapter>(), AnalyticsManager.GetAdapter<ProductAnalyticsAdapter>()));

    protected override void OnCreated() => LiveOpsPresenter.RegisterImpl(this, true);

    protected override void OnDestroyed() => LiveOpsPresenter.UnregisterImpl(this);
}

/// <summary>Asks for a rating when the player comes home from a level that was won.</summary>
public class RateUsSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public int m_GameSceneIndex = 2;
    public RateUsWizard m_Wizard;

    bool _isViewed;

    public override string Key => RateUsWizard.RATE_THE_GAME;

    /// <summary>
    /// The comparison with true also turns a missing presenter into a no, which is why
    /// ViewModuleOnGameStart can use the presenter unchecked.
    /// </summary>
    public override bool NeedViewModule() =>
        !_isViewed && BaseSceneController.PreviousSceneIndex == m_GameSceneIndex && AdvertisingManager.IsLastWin() && m_Wizard.Presenter?.Logic.IsValidToShow() == true;

    public override void ViewModuleOnGameStart()
    {
        // Set before Open, which may call PopModule at once when nothing can be shown.
        _isViewed = true;
        m_Wizard.Presenter.Open(PopModule);
    }

    protected override void OnDestroyed() => m_Wizard.Presenter?.Destroy();
}
