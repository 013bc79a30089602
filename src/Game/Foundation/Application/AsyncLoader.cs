using System;
using Engine;

/// <summary>The base of screens that show while a scene is loaded.</summary>
public abstract class AsyncLoader : Component
{
    public Action OnStart = () => { };
    public Action OnProgressChange = () => { };

    /// <summary>Hears the name of the loaded scene.</summary>
    public Action<string> OnLoad = _ => { };

    /// <summary>0 to 1.</summary>
    public float Progress;
}
