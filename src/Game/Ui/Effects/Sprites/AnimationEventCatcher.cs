using Engine;

namespace Game.Ui.Clips;

/// <summary>Lets a clip tell its beginning, three moments and its end to what content has bound.</summary>
public class AnimationEventCatcher : Component
{
    public SceneEvent AnimationStartedEvent = new(), AnimationEvent1 = new(), AnimationEvent2 = new(), AnimationEvent3 = new(), AnimationEndedEvent = new();

    [Operation] public void AnimationStarted() => AnimationStartedEvent.Raise();
    [Operation] public void Animation1() => AnimationEvent1.Raise();
    [Operation] public void Animation2() => AnimationEvent2.Raise();
    [Operation] public void Animation3() => AnimationEvent3.Raise();
    [Operation] public void AnimationEnded() => AnimationEndedEvent.Raise();
    [Operation] public void DestroySelf() => SceneObject.Destroy();
}
