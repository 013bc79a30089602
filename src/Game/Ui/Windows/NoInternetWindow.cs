using System;
using Engine;

namespace Game.Ui;

/// <summary>Tells at the start that there is no connection. It is no window of the stack, only shown and hidden.</summary>
public class NoInternetWindow : Component
{
    public Button _continueButton;

    Action _continueCallback;

    public void Init()
    {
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
}

[Stored]
public class NoInternetWindowManager : INoInternetWindowManager
{
    public NoInternetWindow _connectionWindow;

    public void Init() => _connectionWindow.Init();

    public void ShowNoInternet(Action continueCallback)
    {
        _connectionWindow.SetContinueCallback(() =>
        {
            _connectionWindow.SetContinueCallback(null);
            _connectionWindow.Hide();
            continueCallback?.Invoke();
        });
        _connectionWindow.Show();
    }
}
