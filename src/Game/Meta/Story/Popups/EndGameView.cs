using System;
using Engine;
using Game.Ui;

namespace Meta.Story;

public interface IEndGameView : IView
{
    /// <summary>Calls back once, when the window has closed. A later call takes the place of an earlier one.</summary>
    void Open(Action onComplete);
}

/// <summary>Tells the player that every level has been played.</summary>
public class EndGameView : Component, IEndGameView
{
    public WindowManager.Window m_Window;

    Action _onComplete;

    public void Open(Action onComplete)
    {
        _onComplete = onComplete;
        Open();
    }

    public void Open() => m_Window.TryOpenWindow();
    public void Close() => m_Window.TryCloseWindow();

    protected override void OnCreated() => m_Window.AddListener(WindowManager.Window.CallbackType.OnClosed, Complete);

    void Complete()
    {
        var waiting = _onComplete;
        _onComplete = null;
        waiting?.Invoke();
    }
}
