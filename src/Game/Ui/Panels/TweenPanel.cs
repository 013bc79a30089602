using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using RarozUzod;
using RorirIzido;

namespace Game.Ui;

/// <summary>A panel whose effects are lists of moves, scalings and fades. They run in real time, also while the game is paused.</summary>
public class TweenPanel : PopupPanel
{
    [NotStored] public Rectangle Rect;
    [NotStored] public CanvasGroup Group;
    public float m_OpenTime = 0.2f;
    public float m_CloseTime = 0.2f;
    public List<TweenInfo> m_OpenInfo = [new(TweenType.Fade, CTweenEase.Linear, 0.4f, 0.9f), new(TweenType.Scale, CTweenEase.EaseOutBack)];
    public List<TweenInfo> m_CloseInfo = [new(TweenType.Fade, CTweenEase.Linear, 0.4f, 0.9f), new(TweenType.Scale, CTweenEase.EaseInBack)];

    Rectangle m_CanvasRect;

    // How the panel rests, against its anchors.
    Vector2 m_Position;
    Vector3 m_Scale;
    float m_Alpha;
    bool _initialized;

    /// <summary>How much of the panel is to be seen when it turns round on its way.</summary>
    float? turningAlpha;

    /// <summary>Where the anchors lie in the parent; it changes when the player resizes the game.</summary>
    Vector2 Anchor => Rect.LocalPosition.AsVector2() - Rect.AnchoredPosition;

    public override void Initialize()
    {
        if (_initialized)
            return;
        _initialized = true;
        Rect = Rectangle;
        m_CanvasRect = Canvas.Above(SceneObject)?.Transform as Rectangle ?? Rect;
        Group = SceneObject.GetOrAdd<CanvasGroup>();
        m_Position = Rect.AnchoredPosition;
        m_Scale = Rect.LocalScale;
        m_Alpha = Group.Alpha;
    }

    public override void OpenPanel(Action on_complete) => Turn(base.OpenPanel, on_complete);
    public override void ClosePanel(Action on_complete) => Turn(base.ClosePanel, on_complete);

    [Operation]
    public void OpenOrClose()
    {
        if (IsActive)
            ClosePanel();
        else
            OpenPanel();
    }

    public void ClearAllTweens()
    {
        m_OpenInfo.Clear();
        m_CloseInfo.Clear();
    }

    public void AddOnOpenTween(TweenInfo info) => m_OpenInfo.Add(info);
    public void AddOnCloseTween(TweenInfo info) => m_CloseInfo.Add(info);

    /// <summary>The place just outside the canvas on that side.</summary>
    public Vector2 GetBorder(MoveDirection direction)
    {
        var (outside, rest) = ((m_CanvasRect.Size + Rect.Size) / 2, Anchor + m_Position);
        return direction switch
        {
            MoveDirection.Left => new(-outside.X, rest.Y),
            MoveDirection.Right => new(outside.X, rest.Y),
            MoveDirection.Top => new(rest.X, outside.Y),
            _ => new(rest.X, -outside.Y),
        };
    }

    protected override CTween OnOpenEffects() => CTween.Group(m_OpenInfo.Select(OpenTween));
    protected override CTween OnCloseEffects() => CTween.Group(m_CloseInfo.Select(CloseTween));

    protected virtual CTween GetOpenFadeTween(TweenInfo info) => CTween.Queue(
        CTween.Action(() => Group.Alpha = turningAlpha ?? 0),
        Timed(info, m_OpenTime, time => CTween.Do(() => Group.Alpha, alpha => Group.Alpha = alpha, m_Alpha, time)));

    protected virtual CTween GetCloseFadeTween(TweenInfo info) => CTween.Queue(
        CTween.Action(() => Group.Alpha = turningAlpha ?? Group.Alpha),
        Timed(info, m_CloseTime, time => CTween.Do(() => Group.Alpha, alpha => Group.Alpha = alpha, 0, time)));

    /// <summary>Puts a change into the step's part of the whole time.</summary>
    protected static CTween Timed<T>(TweenInfo info, float whole, Func<float, CTween<T>> change) => CTween.Queue(
        CTween.Interval(info.GetDelay(whole)).SetUnscaledDeltaTime(),
        change(info.GetDuration(whole)).SetEase(info.EaseType).SetUnscaledDeltaTime());

    CTween OpenTween(TweenInfo info) => info.TweenType switch
    {
        TweenType.Fade => GetOpenFadeTween(info),
        TweenType.Scale => ComeFrom(info, Vector3.Zero, m_Scale, scale => Rect.LocalScale = scale),
        TweenType.Move => ComeFrom(info, new(GetBorder(info.Direction) - Anchor, 0), new(m_Position, 0), Put),
        _ => Timed(info, m_OpenTime, CTween.Interval),
    };

    CTween CloseTween(TweenInfo info) => info.TweenType switch
    {
        TweenType.None => Timed(info, m_CloseTime, CTween.Interval),
        TweenType.Fade => GetCloseFadeTween(info),
        TweenType.Scale => Timed(info, m_CloseTime, time => CTween.Do(() => Rect.LocalScale, scale => Rect.LocalScale = scale, Vector3.Zero, time)),
        TweenType.Move => Timed(info, m_CloseTime, time =>
            CTween.Do(() => new(Rect.AnchoredPosition, 0), Put, new Vector3(GetBorder(info.Direction) - Anchor, 0), time)),
        _ => CTween.Empty,
    };

    void Turn(Action<Action> change, Action onComplete)
    {
        turningAlpha = IsChanging ? Group.Alpha : null;
        change(onComplete);
        turningAlpha = null;
    }

    void Put(Vector3 place) => Rect.AnchoredPosition = place.AsVector2();

    CTween ComeFrom(TweenInfo info, Vector3 from, Vector3 to, Action<Vector3> set) =>
        CTween.Queue(CTween.Action(() => set(from)), Timed(info, m_OpenTime, time => CTween.Do(from, to, time, set)));
}

public class BlurTweenPanel : TweenPanel;

/// <summary>Fades the cat and some groups in place of the whole panel, both ways in the time of the opening.</summary>
public class FeedCatPopup : TweenPanel
{
    public Skeleton m_CatSkeleton;
    public CanvasGroup[] m_Groups = [];

    protected override CTween GetOpenFadeTween(TweenInfo info) => FadeTo(info, 1);
    protected override CTween GetCloseFadeTween(TweenInfo info) => FadeTo(info, 0);

    CTween FadeTo(TweenInfo info, float goal) => CTween
        .Group(m_Groups.Select(group => Timed(info, m_OpenTime, time => CTween.Do(() => group.Alpha, alpha => group.Alpha = alpha, goal, time))))
        .Join(Timed(info, m_OpenTime, time => CTween.Do(() => m_CatSkeleton.Color, color => m_CatSkeleton.Color = color, Color.White.WithAlpha(goal), time)));
}
