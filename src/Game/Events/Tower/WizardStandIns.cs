using Engine;

namespace Game.Events;

/// <summary>What the timed events wait for.</summary>
public class TowerOfChampionsWizard : Component
{
    public bool IsInitialized { get; set; }
}
