using System;
using System.Numerics;
using Engine;
using GlobalExtentions.Math;
using RorirIzido;

namespace Game.Ui;

/// <summary>Asks a question. Neither answer closes it: that is for those who listen.</summary>
public abstract class DialogWindow : WindowManager.Window
{
    public Button m_ApplyButton;
    public Button m_CloseButton;
    public Button m_CancelButton;
    public SceneEvent onApply = new();
    public SceneEvent onCancel = new();

    bool initilized;

    public Graphic ApplyButtonGraphic => m_ApplyButton.TargetGraphic.IfAlive() ?? m_ApplyButton.Get<Graphic>();

    public override void Initialize()
    {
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

/// <summary>A dialog that slides as a <see cref="DirectionWindow"/> does.</summary>
public class DialogDirectionWindow : DialogWindow
{
    public CTweenEase InEase = CTweenEase.EaseOutCirc;
    public float InTime = 0.3f;
    public CTweenEase OutEase = CTweenEase.EaseOutCirc;
    public float OutTime = 0.3f;
    public float Distance = 700;
    public Vector2 Direction = Vector2.UnitY;

    Vector2 m_StartPosition;
    CanvasGroup m_CanvasGroup;

    Vector2 Way => Direction * Distance;

    public override void Initialize()
    {
        base.Initialize();
        m_StartPosition = Slide.PlaceOf(Transform);
        // The cross closes, whatever a kind of dialog makes of its default action.
        if (m_CloseButton != null)
            m_CloseButton.OnClick.Add(() => TryCloseWindow());
        Reset();
    }

    public void Reset()
    {
        if (Transform is Rectangle)
            m_CanvasGroup = SceneObject.GetOrAdd<CanvasGroup>();
    }

    public float GetAlpha() => m_CanvasGroup != null ? m_CanvasGroup.Alpha : 0;

    public void SetAlpha(float value)
    {
        if (m_CanvasGroup != null && !value.NearTo(m_CanvasGroup.Alpha))
            m_CanvasGroup.Alpha = value;
    }

    protected override CTween OnOpenEffects() => Slide.Fading(Transform, m_StartPosition - Way, m_StartPosition, InEase, SetAlpha, 0, 1, InTime);
    protected override CTween OnCloseEffects() => Slide.Fading(Transform, m_StartPosition, m_StartPosition - Way, OutEase, SetAlpha, 1, 0, OutTime);
    protected override CTween OnShowEffects() => Slide.Fading(Transform, m_StartPosition + Way, m_StartPosition, OutEase, SetAlpha, 0, 1, InTime);
    protected override CTween OnHideEffects() => Slide.Fading(Transform, m_StartPosition, m_StartPosition + Way, InEase, SetAlpha, 1, 0, OutTime);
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
