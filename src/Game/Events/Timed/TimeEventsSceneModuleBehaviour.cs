/*
 * Holds back a scene's timed events until the tower wizard, where one is set, reports itself
 * initialized, then initializes them in list order and gives them this module. At game start
 * ViewModuleOnGameStart picks one event among those that need focus and passes it PopModule as its
 * way to close.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.App;
using Velmora.TowerOfChampions.Presenter;

namespace Game.Events;

/// <summary>Sets a scene's timed events up, and gives the screen to the most urgent.</summary>
public class TimeEventsSceneModuleBehaviour : BaseSceneModuleBehaviour
{
    public List<TimeEventBase> m_TimeEventManagers = [];

    /// <summary>The events wait for it, where there is one.</summary>
    public TowerOfChampionsWizard m_TowerOfChampionsWizard;

    Routine m_DelayInitializeCoroutine;

    public override bool NeedViewModule() => m_TimeEventManagers.Any(timed => timed.NeedFocus());

    public override void ViewModuleOnGameStart()
    {
        // The lowest Priority() wins. OrderBy is stable, so with priorities 2, 1, 1 the second
        // event is taken if it needs focus.
        var urgent = m_TimeEventManagers.OrderBy(timed => timed.Priority()).FirstOrDefault(timed => timed.NeedFocus());
        urgent?.Focus(PopModule);
        PopUnless(urgent is not null);
    }

    public override void Activate() => m_TimeEventManagers.ForEach(timed => timed.Activate());

    protected override void OnInitialize() => m_DelayInitializeCoroutine = StartRoutine(InitializeEvents());

    /// <summary>
    /// Ends a wait still going on, so that a wizard that gets ready later no longer sets the events
    /// up.
    /// </summary>
    protected override void OnDisabled() => m_DelayInitializeCoroutine?.Stop();

    IEnumerator InitializeEvents()
    {
        while (m_TowerOfChampionsWizard != null && !m_TowerOfChampionsWizard.IsInitialized)
            yield return null;
        foreach (var timed in m_TimeEventManagers)
        {
            timed.Initialize();
            timed.Module = this;
        }
    }
}
