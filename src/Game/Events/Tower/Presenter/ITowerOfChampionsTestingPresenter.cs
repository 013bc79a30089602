namespace Game.Events;

/// <summary>What testers can do to the tower.</summary>
public interface ITowerOfChampionsTestingPresenter
{
    bool IsTestStart { get; }

    void ForceStart();
    void ForceRestart();

    /// <summary>Leaves one minute.</summary>
    void SetTestingTimer();

    void DebugPacks();
    void SetFloor(int index);
    void SetComplete();
}

/// <summary>The component of a scene through which testers reach its tower.</summary>
public interface ITowerOfChampionsTestingWizard
{
    ITowerOfChampionsTestingPresenter TestingPresenter { get; }

    /// <summary>The floor that the player has reached, from 0.</summary>
    int FloorIndex { get; }

    void InitButton();
}
