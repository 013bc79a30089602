using Engine;

namespace Game.Ui;

public interface IPriorityObject
{
    int Priority { get; }
    void SetActive(bool enable);
}

/// <summary>One of several tags that share a place; the one with the lowest number gets it.</summary>
public class PriorityBehaviour : Component, IPriorityObject
{
    public int m_Priority;

    public virtual int Priority => m_Priority;

    public virtual void SetActive(bool enable) => SceneObject.Active = enable;
}
