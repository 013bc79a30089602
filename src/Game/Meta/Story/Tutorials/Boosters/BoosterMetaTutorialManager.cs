using System.Linq;
using Engine;
using Game.App;
using Meta.Hud;
using RorirIzido;

namespace Meta.Story;

/// <summary>When the boosters before a level have opened, the next tap on Play introduces them.</summary>
public class BoosterMetaTutorialManager : Component
{
    public const string BOOSTER_TUTOR_ORDER_KEY = "booster_tutor";

    public Button m_StartWindowButton;
    public StartLevelController m_StartLevelController;

    /// <summary>For a player to whom all of them are new, and for one who has met some.</summary>
    public BoosterMetaTutorialVariant[] m_TutorialVariants = [];

    bool isViewed;
    BoosterMetaTutorialVariant currentVariant;

    public bool NeedShowTutorial()
    {
        if (isViewed || !StartBoosters.AreOpen)
            return false;
        if (StartBoosters.Unknown.Count is > 0 and var unknown)
            currentVariant = m_TutorialVariants.ElementAtOrDefault(unknown == StartBoosters.Count ? 0 : 1);
        return currentVariant != null;
    }

    public void Initialize()
    {
        isViewed = true;
        currentVariant.Initialize(() => m_StartLevelController.ChangeButtonSubscription(StartTutorial));
    }

    void StartTutorial()
    {
        m_StartWindowButton.OnClick.RemoveAll();
        CTween.Queue(currentVariant.GetTutorialTweens()).AppendCallback(() =>
        {
            m_StartWindowButton.OnClick.Add(m_StartLevelController.OpenPanel);
            currentVariant.EndTutorial();
        }).Play();
    }
}

/// <summary>Never asks for a turn: it only prepares the Play button.</summary>
public class BoosterTutorialSceneModule : BaseSceneModuleBehaviour
{
    public BoosterTutorialController m_BoosterTutorialController;
    public BoosterMetaTutorialManager m_TutorialManager;

    public override string Key => BoosterMetaTutorialManager.BOOSTER_TUTOR_ORDER_KEY;

    public override bool NeedViewModule() => false;
    public override void ViewModuleOnGameStart() { }

    protected override void OnInitialize()
    {
        if (m_TutorialManager.NeedShowTutorial())
            m_TutorialManager.Initialize();
    }
}
