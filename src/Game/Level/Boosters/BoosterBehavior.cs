using Engine;

namespace GameCore;

/// <summary>What a booster shows on the board before it strikes.</summary>
public class BoosterBehavior : Component
{
    /// <summary>The booster was put away.</summary>
    public virtual void ClearState() { }
}
