using System;
using System.Numerics;
using Engine;
using Game.Foundation;
using RorirIzido;

namespace Meta.Story;

/// <summary>Says a sentence or two, with a button to go on or without. It keeps its side of the screen when that changes its size.</summary>
public class TutorialMessageBox : InitializableBehavior
{
    const float Drop = 100;
    const float Rise = 2;
    const float ReplaceTime = 0.2f;

    public CanvasGroup CanvasGroup;
    public TextEvent m_OnTextChanged = new();
    public Button m_ContinueButton;

    /// <summary>Where the box may lie; the whole canvas when there is none.</summary>
    public Rectangle m_SafeZone;

    Vector2 alignment;
    float height;

    /// <summary>From the start of its opening to the end of its closing.</summary>
    public new bool IsActive { get; private set; }

    public float Alpha { get => CanvasGroup.Alpha; set => CanvasGroup.Alpha = value; }
    public Vector3 Position { get => new(Rectangle.AnchoredPosition, 0); set => Rectangle.AnchoredPosition = value.AsVector2(); }

    /// <summary>The place of a box that hangs in the middle of its canvas, for a safe zone in pixels.</summary>
    public static Vector2 RecalculateAlignment(Canvas canvas, Rectangle targetRect, Rect safeZone, Vector2 alignment)
    {
        var (zone, bottom) = (safeZone.Size / canvas.ScaleFactor, safeZone.Y / canvas.ScaleFactor);
        return new(alignment.X * (zone.X - targetRect.Width) / 2, bottom / 2 + alignment.Y * (zone.Y - targetRect.Height) / 2);
    }

    public Vector2 RecalculateAlignment(Rect safeZone, Vector2 alignment) => RecalculateAlignment(Canvas.Above(SceneObject), Rectangle, safeZone, alignment);

    /// <param name="alignment">-1 is the left or the lower edge, 1 the opposite one.</param>
    public Vector3 RecalculateAlignment(Vector3 alignment)
    {
        var area = m_SafeZone != null ? m_SafeZone : (Rectangle)Transform.Parent;
        return new(alignment.AsVector2() * (area.Size - Rectangle.Size) / 2 + (m_SafeZone?.AnchoredPosition ?? default), 0);
    }

    public override void Initialize() { }

    public CTween OpenPanel(string text, Vector2 alignment, float time)
    {
        // Whether there is something to close is known only when its turn comes.
        var closing = ClosePanel(ReplaceTime);
        return CTween.Queue()
            .AppendCallback(() =>
            {
                if (!IsActive) closing.Destroy(complete: false);
            })
            .Append(closing)
            .AppendCallback(() =>
            {
                (this.alignment, IsActive, SceneObject.Active) = (alignment, true, true);
                SetText(text);
            })
            .Append(CTween.DoValue(time, shown => Show(shown, Drop * (1 - shown))).SetEase(CTweenEase.EaseOutQuad));
    }

    public CTween ClosePanel(float time) => CTween.Do(() => Alpha, shown => Show(shown, Rise * (1 - shown)), 0, time).SetEase(CTweenEase.EaseInQuad)
        .AddListenerOnComplete(() => IsActive = SceneObject.Active = false);

    public void SetText(string text) => m_OnTextChanged.Raise(text);

    public void EnableButton(Action on_click)
    {
        m_ContinueButton.SceneObject.Active = true;
        m_ContinueButton.OnClick.RemoveAll();
        m_ContinueButton.OnClick.Add(() => on_click?.Invoke());
    }

    public void DisableButton() => m_ContinueButton.SceneObject.Active = false;

    protected override void OnFrame() => Show(Alpha, height);

    void Show(float alpha, float height)
    {
        (Alpha, this.height) = (alpha, height);
        Position = RecalculateAlignment(new Vector3(alignment, 0)) + Vector3.UnitY * height;
    }
}
