using Engine;
using Game.App;
using Meta.Story;

namespace Meta.Rooms;

public class FurnitureDesignSceneModule : BaseSceneModuleBehaviour
{
    public FurnitureCustomizationManager m_FurnitureCustomizationManager;

    /// <summary>What the movie needs of the room.</summary>
    public ICondition m_Condition;

    public override string Key => "design_tutor";

    public override bool NeedViewModule()
    {
        var isDue = m_FurnitureCustomizationManager.NeedToShowTutorial() && m_Condition?.IsValid() != false;
        EngineLog.Info($"[Furniture Design Scene Module] Need show tutorial: [{isDue}]");
        return isDue;
    }

    public override void ViewModuleOnGameStart() => m_FurnitureCustomizationManager.ShowTutorial(PopModule);
}
