using DataManagement;
using Engine;
using Game.App;
using Meta.Story;

namespace Game.Events;

/// <summary>Invites to a contest, and welcomes who has entered it.</summary>
public class LeaderboardSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public LeaderboardManager m_Manager;

    public override string Key => LeaderboardManager.DESIGN_SHOW_KEY;

    public override bool NeedViewModule() => m_Manager.NeedFocus();
    public override void ViewModuleOnGameStart() => m_Manager.Focus(PopModule);
    public override void Activate() => m_Manager.Activate();
}

/// <summary>Hands out the result of a contest that has ended.</summary>
public class LeaderboardRewardModuleBehaviour : BaseSceneModuleBehaviour
{
    public LeaderboardManager m_Manager;

    public override string Key => LeaderboardManager.DESIGN_SHOW_REWARDS_KEY;

    public override bool NeedViewModule() => m_Manager.NeedReceiveRewards();
    public override void ViewModuleOnGameStart() => m_Manager.FocusAndReceiveRewards(PopModule);

    protected override void OnInitialize() => m_Manager.SetModule(this);
}

/// <summary>For content that is only fetched while a contest runs.</summary>
[Stored]
public class LeaderboardContentDownloadCondition : ICondition
{
    public bool IsValid() => LeaderboardEventData.Stored.GetEventStatement() == EventStatement.InProgress;
}
