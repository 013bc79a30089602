using System;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Foundation;
using Game.Ui;
using Meta.Story;
using Velmora.RateUs;

namespace Meta.Management.Modules.RateUs;

/// <summary>One point of the conversation about a rating.</summary>
public struct RateUsState
{
    public int LeftCharacterEmotion, RightCharacterEmotion;
    public LocalizedString Text;

    /// <summary>Without one the button keeps its word.</summary>
    public LocalizedString ApplyButtonText, DeclineButtonText;

    /// <summary>Who speaks: 0 for the left one.</summary>
    public int ActiveCharacter;

    /// <summary>The faces are there at once.</summary>
    public bool ImmediateAnimTransaction;
}

/// <summary>Two people of the story ask the player, in a bubble between them.</summary>
public class RateUsWithAnswersView : Component, IRateUsDialogPanel
{
    /// <summary>Seconds in which a new question takes no answer: the second half of a double click is none.</summary>
    const float ReadingTime = 0.4f;

    public WindowManager.Window m_Window;
    public TextEvent m_OnApplyButtonTextChange = new(), m_OnDeclineButtonTextChange = new(), m_OnSetText = new();
    public Transform m_DialogueTail;
    public DialogCharacterWizard m_LeftCharacterView, m_RightCharacterView;
    public RateUsState m_DefaultState, m_ApplyState, m_DeclineState;
    public IReplaceInfo m_PlayerName;

    double askedAt;
    bool _initialized;

    public event Action OnApply, OnDecline;

    bool TakesAnswer => World.Time.RealNow - askedAt >= ReadingTime;

    public void Initialize()
    {
        if (_initialized)
            return;
        _initialized = true;
        SetDefaultState();
    }

    public void SetDefaultState() => SetState(m_DefaultState);
    public void SetApplyState() => SetState(m_ApplyState);
    public void SetDeclineStatement() => SetState(m_DeclineState);

    public void SetState(RateUsState state)
    {
        askedAt = World.Time.RealNow;
        m_DialogueTail.LocalScale = new(state.ActiveCharacter == 0 ? -1 : 1, 1, 1);
        var time = state.ImmediateAnimTransaction ? CharacterPresenter.Instant : m_LeftCharacterView.m_DialogSettings.SelectCharacterDuration;
        m_LeftCharacterView.Manager.SetEmotion(state.LeftCharacterEmotion, time);
        m_RightCharacterView.Manager.SetEmotion(state.RightCharacterEmotion, time);
        m_OnSetText.Raise(m_PlayerName.Replace(state.Text));
        if (state.ApplyButtonText is { IsEmpty: false })
            m_OnApplyButtonTextChange.Raise(state.ApplyButtonText);
        if (state.DeclineButtonText is { IsEmpty: false })
            m_OnDeclineButtonTextChange.Raise(state.DeclineButtonText);
    }

    public bool Open() => m_Window.TryOpenWindow();
    public void Close() => m_Window.CloseWindow();

    [Operation]
    public void Apply() => (TakesAnswer ? OnApply : null)?.Invoke();

    [Operation]
    public void Decline() => (TakesAnswer ? OnDecline : null)?.Invoke();
}
