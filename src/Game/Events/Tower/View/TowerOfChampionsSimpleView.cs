using System;
using System.Globalization;
using Engine;
using Game.Delivery;
using Game.Foundation;
using Game.Ui;
using GameCore;
using Meta.Story;
using static Game.Ui.WindowManager.Window;

namespace Velmora.TowerOfChampions.View;

public interface ITowerOfChampionsSimpleView : IOpenable, IClosable
{
    bool isOpened { get; }

    void Initialize();
}

/// <summary>A window that only tells something. It counts as closed as soon as it begins to leave.</summary>
public class TowerOfChampionsSimpleView : Component, ITowerOfChampionsSimpleView
{
    public WindowManager.Window m_Window;

    public event Action OnOpen, OnClose;

    public bool isOpened => m_Window != null && m_Window.IsActive;

    /// <summary>The player has left by the button, and not by the cross.</summary>
    public bool IsAccepted { get; private set; }

    protected virtual CallbackType ClosingPhase => CallbackType.OnClose;

    public void Initialize()
    {
        m_Window.AddListener(CallbackType.OnOpen, () => OnOpen?.Invoke());
        m_Window.AddListener(ClosingPhase, () => OnClose?.Invoke());
    }

    public void Open()
    {
        IsAccepted = false;
        m_Window.OpenWindow();
    }

    public void Close() => m_Window.CloseWindow();

    [Operation]
    public void Accept()
    {
        IsAccepted = true;
        m_Window.MakeWay();
    }
}

/// <summary>Counts as closed when it is gone.</summary>
public class TowerOfChampionsRestartEventView : TowerOfChampionsSimpleView
{
    protected override CallbackType ClosingPhase => CallbackType.OnClosed;
}

/// <summary>The end of the levels, which points to the tower while that can be climbed.</summary>
public class TowerOfChampionsEndGameView : EndGameView
{
    public SceneObject m_WithTower, m_WithoutTower;

    /// <summary>Takes the place of both when levels have come during a climb, which goes first.</summary>
    public SceneObject m_WithNewLevels;

    public Text m_TitleText, m_TowerButtonText;

    public LocalizedString m_EndTitle, m_NewLevelsTitle, m_EnterText, m_ContinueText;

    /// <summary>The player has left by the button that leads to the tower.</summary>
    public bool IsAccepted { get; private set; }

    /// <param name="toTower">It can be climbed.</param>
    /// <param name="leadsOn">Another window comes before it.</param>
    /// <param name="hasNewLevels">It isn't the end any more.</param>
    public void Invite(bool toTower, bool leadsOn, bool hasNewLevels)
    {
        m_WithNewLevels.Active = toTower && hasNewLevels;
        m_WithTower.Active = toTower && !hasNewLevels;
        m_WithoutTower.Active = !toTower;
        m_TitleText.Translate(m_WithNewLevels.Active ? m_NewLevelsTitle : m_EndTitle);
        m_TowerButtonText.Translate(leadsOn ? m_ContinueText : m_EnterText);
        IsAccepted = false;
    }

    [Operation]
    public void Accept()
    {
        IsAccepted = true;
        m_Window.MakeWay();
    }
}

/// <summary>Writes the number of the player's floor.</summary>
public class TowerOfChampionsFloorIndexView : Component
{
    public TextEvent m_TextEvent = new();

    protected override void OnEnabled() => m_TextEvent.Raise(TowerFloor.Number.ToString(CultureInfo.InvariantCulture));
}
