using System;
using Engine;

namespace Game.Events;

/// <summary>The home's part of an event that has no room.</summary>
public abstract class MetaGameEventManager : Component
{
    public abstract void Initialize();
    public abstract bool NeedToShowCompleteWindow();

    /// <summary>Calls back once, also when nothing can be shown.</summary>
    public abstract void ShowCompleteWindow(Action popModule);

    public abstract void Deactivate();
}
