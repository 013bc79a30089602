/*
 * Shows one of two notices and hands the click on its button back to whoever asked. The manager's
 * Init has to come first, as it ties each button to ContinueClick; Show then sets the callback
 * which that click runs. One request is answered by one click, after which the window is hidden
 * and holds no callback.
 */
using System;
using Engine;

namespace Game.Ui;

/// <summary>Tells at the start what keeps the player out: that there is no connection, or that files are damaged. It is no window of the stack, only shown and hidden.</summary>
public class NoInternetWindow : Component
{
    public Button _continueButton;

    Action _continueCallback;

    public void Init()
    {
        // Taken off first, so that a second Init doesn't make one click count twice.
        _continueButton.OnClick.Remove(ContinueClick);
        _continueButton.OnClick.Add(ContinueClick);
    }

    public void SetContinueCallback(Action continueCallback) => _continueCallback = continueCallback;
    public void Show() => SceneObject.Active = true;
    public void Hide() => SceneObject.Active = false;
    public void ContinueClick() => _continueCallback?.Invoke();
}

public interface INoInternetWindowManager
{
    void Init();
    void ShowNoInternet(Action continueCallback);
    void ShowDamage(Action continueCallback);
}

[Stored]
public class NoInternetWindowManager : INoInternetWindowManager
{
    public NoInternetWindow _connectionWindow;
    public NoInternetWindow _damageWindow;

    public void Init()
    {
        _connectionWindow.Init();
        _damageWindow.IfAlive()?.Init();
    }

    public void ShowNoInternet(Action continueCallback) => Show(_connectionWindow, continueCallback);
    public void ShowDamage(Action continueCallback) => Show(_damageWindow, continueCallback);

    static void Show(NoInternetWindow window, Action continueCallback)
    {
        window.SetContinueCallback(() =>
        {
            // Cleared and hidden before the caller hears of it: the caller may show the same
            // window again at once, and doing this afterwards would wipe its new callback and hide
            // the window.
            window.SetContinueCallback(null);
            window.Hide();
            continueCallback?.Invoke();
        });
        window.Show();
    }
}
