using System;
using OvellPlugins.Patterns;

/// <summary>Tells code that is no component about the application.</summary>
public class ApplicationBehaviour : BehaviourSingleton<ApplicationBehaviour>
{
    public event Action<bool> OnApplicationFocusEvent;

    /// <summary>True when the game is paused, false when it goes on.</summary>
    public event Action<bool> OnApplicationPauseEvent;

    public event Action OnApplicationQuitEvent;

    protected override void OnFocus(bool focused) => OnApplicationFocusEvent?.Invoke(focused);
    protected override void OnPause(bool paused) => OnApplicationPauseEvent?.Invoke(paused);
    protected override void OnQuit() => OnApplicationQuitEvent?.Invoke();
}
