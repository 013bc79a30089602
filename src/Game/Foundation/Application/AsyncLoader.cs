using System;
using Engine;

/// <summary>The base of screens that show while a scene is loaded.</summary>
public abstract class AsyncLoader : Component
{
    /// <summary>Hears the name of the loaded scene.</summary>
    public Action<string> OnLoad = _ => { };
}
