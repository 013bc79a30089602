using Engine;

namespace Game.Ui;

/// <summary>Keeps the screen from going dark while the player thinks.</summary>
public class SleepTimeoutManager : Component
{
    protected override void OnCreated() => World.Device.KeepAwake();
}
