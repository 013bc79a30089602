using System;
using System.Numerics;
using Engine;
using RorirIzido;

namespace Game.Ui;

/// <summary>Asks a question. Neither answer closes it: that is for those who listen.</summary>
public abstract class DialogWindow : SlidingWindow
{
    public Button m_ApplyButton;
    public Button m_CancelButton;
    public SceneEvent onApply = new();
    public SceneEvent onCancel = new();

    bool initilized;

    public Graphic ApplyButtonGraphic => m_ApplyButton.TargetGraphic.IfAlive() ?? m_ApplyButton.Get<Graphic>();

    public override void Initialize()
    {
        base.Initialize();
        if (initilized)
            return;
        initilized = true;
        Bind(m_ApplyButton, Apply);
        Bind(m_CancelButton, Cancel);
        if (m_CloseButton != null)
            m_CloseButton.OnClick.Add(DefaultCloseAction);
    }

    /// <summary>A click on a window that still slides in was meant for what lay there before: it must not pay, or give up.</summary>
    protected void Bind(Button button, Action answer)
    {
        if (button == null)
            return;
        button.OnClick.Add(() =>
        {
            if (!IsChanging)
                answer();
        });
    }

    public virtual void Apply() => onApply?.Raise();
    public virtual void Cancel() => onCancel?.Raise();
    public virtual void DefaultCloseAction() => TryCloseWindow();

    [Operation] public void ActivateApplyButton(bool enabled) => m_ApplyButton.Interactable = enabled;

    /// <summary>Without the button, a click on the fade doesn't close the dialog either.</summary>
    public void SetCancelButtonEnabled(bool enabled)
    {
        if (m_CancelButton != null)
            m_CancelButton.SceneObject.Active = enabled;
        m_CloseOnFadeClick = enabled;
    }
}

/// <summary>A dialog that slides the whole way up from below.</summary>
public class DialogDirectionWindow : DialogWindow
{
    public DialogDirectionWindow() => (OutEase, Distance, Direction) = (CTweenEase.EaseOutCirc, 700, Vector2.UnitY);

    public override void Initialize()
    {
        base.Initialize();
        // The cross closes, whatever a kind of dialog makes of its default action.
        if (m_CloseButton != null)
            m_CloseButton.OnClick.Add(() => TryCloseWindow());
    }
}

public class DialogTextWindow : DialogDirectionWindow
{
    public Text m_LocalizationText;
    public Text m_LocalizationTitleText;

    public void SetDescription(string text) => m_LocalizationText.Content = text;
    public void SetTitle(string text) => m_LocalizationTitleText.Content = text;

    public void OpenWithText(string text, string title)
    {
        SetDescription(text);
        SetTitle(title);
        OpenWindow();
    }
}
