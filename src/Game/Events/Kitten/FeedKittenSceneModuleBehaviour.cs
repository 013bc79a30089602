using Game.App;

namespace Game.Events;

/// <summary>Sets the kitten up, and lets it thank a player who comes home with its bowl filled.</summary>
public sealed class FeedKittenSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public FeedKittenMetaEventManager m_FeedKittenEventManager;

    public override string Key => "feed_kitten";

    public override bool NeedViewModule() => m_FeedKittenEventManager.NeedToShowCompleteWindow();
    public override void ViewModuleOnGameStart() => m_FeedKittenEventManager.ShowCompleteWindow(PopModule);

    protected override void OnInitialize() => m_FeedKittenEventManager.Initialize();
}
