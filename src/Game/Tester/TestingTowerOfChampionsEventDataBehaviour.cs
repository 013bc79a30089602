using System;
using System.Linq;
using Engine;
using Game.Events;
using Testing.Extentions;

namespace Game.Tester;

/// <summary>The testers' hold on the tower. It is only shown in a scene that has one.</summary>
public sealed class TestingTowerOfChampionsEventDataBehaviour : Component
{
    public SceneObject[] m_Rows = [];
    public InputField m_Floor;

    ITowerOfChampionsTestingWizard Wizard => World.FindAll<Component>().OfType<ITowerOfChampionsTestingWizard>().FirstOrDefault(wizard => wizard.TestingPresenter is not null);

    [Operation]
    public void Start() => With(tower =>
    {
        tower.ForceStart();
        Wizard.InitButton();
    });

    [Operation] public void Restart() => With(tower => tower.ForceRestart());
    [Operation] public void Complete() => With(tower => tower.SetComplete());
    [Operation] public void ResetTimer() => With(tower => tower.SetTestingTimer());
    [Operation] public void Debug() => With(tower => tower.DebugPacks());

    [Operation]
    public void SetFloor()
    {
        if (int.TryParse(m_Floor.Text, out var floor))
            With(tower => tower.SetFloor(floor - 1));
    }

    protected override void OnEnabled()
    {
        var wizard = Wizard;
        Array.ForEach(m_Rows, row => row.Active = wizard is not null);
        m_Floor.Text = $"{wizard?.FloorIndex + 1}";
    }

    void With(Action<ITowerOfChampionsTestingPresenter> act)
    {
        if (Utils.PasswordIsActual() && Wizard is { } wizard)
            act(wizard.TestingPresenter);
        OnEnabled();
    }
}
