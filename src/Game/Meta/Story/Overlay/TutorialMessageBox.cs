using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Game.Foundation;
using RorirIzido;

namespace Meta.Story;

/// <summary>
/// Says a sentence or two, with a button to go on or without. It keeps its side of the screen when that changes its size, but gives way to what the darkness leaves lit
/// and to the arrow.
/// </summary>
public class TutorialMessageBox : InitializableBehavior
{
    /// <summary>Where its parts lie around its middle.</summary>
    public sealed class Form
    {
        public Rect Plate, Portrait, Words, Button;

        /// <summary>Where it rather stands than at the place that the message asks for.</summary>
        public Vector2? Corner;
    }

    const float Drop = 100;
    const float Rise = 2;
    const float ReplaceTime = 0.2f;

    public CanvasGroup CanvasGroup;
    public TextEvent m_OnTextChanged = new();
    public Button m_ContinueButton;

    /// <summary>Where the box may lie; the whole canvas when there is none.</summary>
    public Rectangle m_SafeZone;

    /// <summary>The usual one first. The others are for where that has no room.</summary>
    public Form[] m_Forms = [];

    public Rectangle m_Portrait, m_Words;

    public Vignette m_Vignette;
    public TutorialArrow m_Arrow;

    /// <summary>What must not be hidden, as the box's parent sees it.</summary>
    readonly List<Rect> sights = [];

    Vector2 alignment;
    float height;
    int form;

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
    public Vector3 RecalculateAlignment(Vector3 alignment) => new(PlaceOf(Rectangle.Size, alignment.AsVector2()), 0);

    Vector2 PlaceOf(Vector2 size, Vector2 alignment)
    {
        var area = m_SafeZone != null ? m_SafeZone : (Rectangle)Transform.Parent;
        return alignment * (area.Size - size) / 2 + (m_SafeZone.IfAlive()?.AnchoredPosition ?? default);
    }

    public override void Initialize() { }

    /// <param name="text">What it says.</param>
    /// <param name="alignment">Where it stands.</param>
    /// <param name="time">Seconds of its opening; the message before closes first.</param>
    /// <param name="prepare">Runs in between, for what belongs to the new message.</param>
    public CTween OpenPanel(string text, Vector2 alignment, float time, Action prepare = null)
    {
        // Whether there is something to close is known only when its turn comes.
        var closing = ClosePanel(ReplaceTime);
        return CTween.Queue()
            .AppendCallback(() =>
            {
                if (!IsActive)
                    closing.Destroy(complete: false);
            })
            .Append(closing)
            .AppendCallback(() =>
            {
                this.alignment = alignment;
                IsActive = true;
                SceneObject.Active = true;
                prepare?.Invoke();
                Take(form: 0);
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

    protected override void OnFrame()
    {
        GiveWay();
        Show(Alpha, height);
    }

    void Show(float alpha, float height)
    {
        (Alpha, this.height) = (alpha, height);
        // Whoever pressed before it was there didn't mean its button.
        CanvasGroup.BlocksPointer = alpha >= 1;
        Position = RecalculateAlignment(new Vector3(alignment, 0)) + Vector3.UnitY * height;
    }

    /// <summary>Stays where it is, unless it hides something and could hide less.</summary>
    void GiveWay()
    {
        const int steps = 8;
        const float sideways = 3, anotherForm = 10;
        sights.Clear();
        m_Vignette.IfAlive()?.AddLit(sights);
        m_Arrow.IfAlive()?.AddReach(sights);
        for (var i = 0; i < sights.Count; i++)
        {
            var min = Transform.Parent.PointToLocal(new(sights[i].Min, 0));
            var max = Transform.Parent.PointToLocal(new(sights[i].Max, 0));
            sights[i] = Rect.FromCorners(min.AsVector2(), max.AsVector2());
        }
        if (m_Forms.Length == 0 || Hidden(form, alignment) == 0)
            return;
        var (best, least) = ((form, alignment), float.MaxValue);
        for (var other = 0; other < m_Forms.Length; other++)
            for (var x = -steps; x <= steps; x++)
                for (var y = -steps; y <= steps; y++)
                {
                    var place = new Vector2(x, y) / steps;
                    var away = Vector2.Abs(place - (m_Forms[other].Corner ?? alignment));
                    var cost = Hidden(other, place) + away.Y + sideways * away.X + other * anotherForm;
                    if (cost < least)
                        (best, least) = ((other, place), cost);
                }
        alignment = best.alignment;
        Take(best.form);
    }

    public void Take(int form)
    {
        if (m_Forms.Length == 0)
            return;
        this.form = form;
        var (parts, button) = (m_Forms[form], m_ContinueButton.Rectangle);
        Rectangle.SizeDelta = parts.Plate.Size;
        (m_Portrait.SizeDelta, m_Portrait.AnchoredPosition) = (parts.Portrait.Size, parts.Portrait.Center);
        (m_Words.SizeDelta, m_Words.AnchoredPosition) = (parts.Words.Size, parts.Words.Center);
        (button.SizeDelta, button.AnchoredPosition) = (parts.Button.Size, parts.Button.Center);
    }

    /// <summary>How much of the sights the box would cover there.</summary>
    float Hidden(int form, Vector2 alignment)
    {
        var parts = m_Forms[form];
        var middle = PlaceOf(parts.Plate.Size, alignment);
        var hidden = 0f;
        foreach (var sight in sights)
        {
            var area = new Rect(sight.Min - middle, sight.Size);
            hidden += Shared(parts.Plate, area) + Shared(parts.Portrait, area) + (m_ContinueButton.SceneObject.Active ? Shared(parts.Button, area) : 0);
        }
        return hidden;
    }

    static float Shared(Rect one, Rect other)
    {
        var size = Vector2.Max(Vector2.Min(one.Max, other.Max) - Vector2.Max(one.Min, other.Min), default);
        return size.X * size.Y;
    }
}
