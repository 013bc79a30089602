using Engine;

namespace GameCore;

/// <summary>What a booster shows on the board before it strikes.</summary>
public class BoosterBehavior : Component
{
    /// <summary>Its button stands empty, also when it was just coming back.</summary>
    protected void Leave(Image icon)
    {
        World.Tweens.KillOf(icon);
        icon.Color = Color.White.WithAlpha(0);
    }
}
