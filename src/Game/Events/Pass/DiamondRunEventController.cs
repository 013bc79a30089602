using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.Delivery;
using GameCore;
using Meta.Story;
using OvellPlugins.ContentManagement;
using Rewards;
using RorirIzido;

namespace Game.Events;

/// <summary>The pass in a level: a win brings a point, and two at the first attempt.</summary>
public class DiamondRunEventController : GameEventController, IGameEventRewardWarning
{
    const string REWARD_KEY = "DiamondRunPoints";

    public LocalizedString m_WarningText;
    public SceneObject m_WarningObject;

    public override RewardCollection Rewards { get; set; }
    public override bool EventIsActive => Pass is { InProgress: true, m_IsFirstStart: false };

    public LocalizedString WarningText => m_WarningText;
    public SceneObject RewardObject => m_WarningObject;
    bool IGameEventWarning.Enabled => Pass.InProgress;
    public int Order => 0;

    static DiamondRunData Pass => DataManager<PurchasingDataManager>.Data.DiamondRunData;

    public override void Initialize(ImagineTable table, List<Module> modules) => Rewards = !Pass.m_IsActive ? new()
        : new SerializableRewardCollection([new(REWARD_KEY, Profile.AnaliticsConteiner.AttemptsCount == 0 ? 2 : 1)]).Deserialize();

    public override void AppendEventProgress(int progress) { }
}

/// <summary>Introduces a pass that runs, once, when the game starts.</summary>
public class DiamondRunDialogStarter : Component, IEventDialogStarter
{
    public ITrigger m_EventTrigger;
    public MetaMovieBehaviour m_IntroTutorial;
    public IContentLoader m_BackgroundLoader;

    public bool IsAvailable => DataManager<PurchasingDataManager>.Data.DiamondRunData.InProgress && !m_EventTrigger.IsTriggered();
    public IContentLoader BackgroundLoader => m_BackgroundLoader;

    public CTweenQueue DialogTween() => CTween.Queue(m_IntroTutorial.BuildMovie()).AppendCallback(m_EventTrigger.SetTrigger);
}
