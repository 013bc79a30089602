using Engine;
using Game.Foundation;

namespace Game.Ui;

/// <summary>Turns its object for ever, also while the game is paused.</summary>
public sealed class Turning : Component
{
    /// <summary>Degrees a second, to the left.</summary>
    public float Speed;

    protected override void OnFrame() => Transform.SetLocalZAngle((float)(World.Time.RealNow * Speed % 360));
}
