using System;
using System.Collections.Generic;
using Engine;

namespace GameCore;

// The least that the board needs of parts of the level that are still to be built. Whoever builds one takes its class out of
// here; the board itself needn't change.

public sealed class TutorialManager : Component
{
    public event Action OnTutorialEnds;

    public void Initilize(List<TutorialObjectBase> tutorials) => OnTutorialEnds?.Invoke();

    /// <summary>False when there is none to show.</summary>
    public bool StartNextTutorial() => false;

    public void SetLevelMask(RealTable table) { }

    /// <summary>Darkens all but the board.</summary>
    public void ShowTableVignette() { }

    public void HideVignette() { }
}
