using Engine;
using GlobalExtentions.Arrays;

namespace Game.Foundation;

/// <summary>Lets a clip raise events that content has bound.</summary>
public class AnimationEventCatcher : Component
{
    public SceneEvent[] m_Events = [new()];

    [Operation]
    public void CallEventAt(int index)
    {
        if (m_Events.ValidateIndex(index))
            m_Events[index].Raise();
    }
}
