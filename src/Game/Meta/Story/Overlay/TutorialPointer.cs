using System;
using System.Numerics;
using Engine;
using Game.Foundation;
using Game.Ui;
using RorirIzido;

namespace Meta.Story;

/// <summary>A hand that taps a point, or carries a copy of an object to another, over and over.</summary>
public class TutorialPointer : InitializableBehavior
{
    public const float HideTime = 0.2f;

    public CanvasGroup m_CanvasGroup;
    public Image m_Image;

    /// <summary>The flash of a tap.</summary>
    public Image m_ClickImage;
    public Sprite m_PointerUp;
    public Sprite m_PointerDown;

    /// <summary>Seconds of one round.</summary>
    public float m_Time = 0.7f;
    public float m_FadeTime = 0.2f;
    public float m_BlinkTime = 0.1f;
    public float m_ClickInterval = 0.1f;

    /// <summary>Of the lifted hand.</summary>
    public float m_MaxScale = 1.4f;

    Guid m_CurrentGUID;
    SceneObject m_DraggableObjectInstance;

    /// <summary>Where it picks up and where it lets go, while it carries something.</summary>
    public (Transform From, Transform To)? Way { get; private set; }

    public static Vector3 GetEulersFromDirection(Vector2 direction) => TutorialArrow.GetEulersFromDirection(direction);

    public override void Initialize() => Reset();

    public void Reset()
    {
        if (Transform is Rectangle)
            m_CanvasGroup = SceneObject.GetOrAdd<CanvasGroup>();
        SetAlpha(0);
    }

    public float GetAlpha() => m_CanvasGroup.IfAlive()?.Alpha ?? 0;
    public void SetAlpha(float value) => m_CanvasGroup.IfAlive()?.Alpha = value;

    public CTween ClickTutorial(Func<Vector3> click_point) => ClickTutorial(click_point, m_Time, m_FadeTime);

    /// <summary>Lasts while the hand fades in; it taps on.</summary>
    public CTween ClickTutorial(Func<Vector3> click_point, float full_time, float fade_time) => CTween.Queue()
        .AppendCallback(() => Appear(click_point(), scale: 1))
        .Append(CTween.DoValue(fade_time, SetAlpha))
        .AppendCallback(() => PlayClickTutorial(full_time));

    public CTween DragAndDropTutorial(Transform drag_point, Transform click_point) => DragAndDropTutorial(drag_point, click_point, m_Time, m_FadeTime);

    /// <summary>Carries a copy of <paramref name="click_point"/> to <paramref name="drag_point"/>.</summary>
    public CTween DragAndDropTutorial(Transform drag_point, Transform click_point, float full_time, float fade_time) => CTween.Queue()
        .AppendCallback(() =>
        {
            Appear(click_point.Position, m_MaxScale);
            TakeCopyOf(click_point.SceneObject);
            Way = (click_point, drag_point);
        })
        .Append(CTween.DoValue(fade_time, SetAlpha))
        .AppendCallback(() => PlayDragAndDropTutorial(drag_point, click_point, full_time));

    public void PlayClickTutorial(float time) => Repeat(() => CTween.Queue()
        .Append(Grow(1, m_MaxScale, time))
        .Append(Grow(m_MaxScale, 1, time))
        .Append(Press())
        .AppendCallback(Lift));

    /// <param name="from">Where the hand lets go.</param>
    /// <param name="to">Where it picks up.</param>
    /// <param name="time">Seconds of one round.</param>
    public void PlayDragAndDropTutorial(Transform from, Transform to, float time) => Repeat(() => CTween.Queue()
        .Append(Grow(m_MaxScale, 1, time))
        .Append(Press())
        .Append(Glide(to, from, time))
        .AppendCallback(Lift)
        .Append(CTween.Group(Glide(from, to, time), Grow(1, m_MaxScale, time))));

    public CTween HideArrow(float time) => CTween.Queue().Append(CTween.Do(GetAlpha, SetAlpha, 0, time)).AppendCallback(Stop);
    [Operation] public void HideArrowTest() => HideArrow(HideTime).Play();

    protected override void OnDestroyed() => Stop();

    void Appear(Vector3 place, float scale)
    {
        StartInitialization();
        Stop();
        Lift();
        Transform.Position = place;
        Transform.SetScale(scale);
        m_ClickImage.SceneObject.Active = false;
    }

    void TakeCopyOf(SceneObject carried)
    {
        m_DraggableObjectInstance = carried.Clone(Transform.Position, Quaternion.Identity, SceneObject);
        var looks = m_DraggableObjectInstance.GetOrAdd<CanvasGroup>();
        (looks.Alpha, looks.BlocksPointer) = (0.5f, false);
        (m_DraggableObjectInstance.SiblingIndex, m_DraggableObjectInstance.Active) = (0, false);
    }

    void Repeat(Func<CTweenQueue> round) =>
        Tweening.Replace(ref m_CurrentGUID, () => round().AppendCallback(() => Repeat(round)), finishes: false);

    void Stop()
    {
        CTween.Destroy(m_CurrentGUID, false);
        Get<Follower>()?.DestroyNow();
        m_DraggableObjectInstance.IfAlive()?.Destroy();
        (m_DraggableObjectInstance, Way) = (null, null);
    }

    CTween Press() => CTween.Queue()
        .AppendCallback(() =>
        {
            (m_Image.Sprite, m_ClickImage.SceneObject.Active) = (m_PointerDown, true);
            m_DraggableObjectInstance.IfAlive()?.Active = true;
        })
        .Append(CTween.Group(
            CTween.DoValueInvert(m_BlinkTime, m_ClickImage.SetFade).SetEase(CTweenEase.EaseInQuad),
            CTween.Do(0.2f, 1, m_BlinkTime, m_ClickImage.Transform.SetScale).SetEase(CTweenEase.EaseOutCirc)))
        .AppendCallback(() => m_ClickImage.SceneObject.Active = false)
        .AppendInterval(m_ClickInterval);

    void Lift()
    {
        m_Image.Sprite = m_PointerUp;
        m_DraggableObjectInstance.IfAlive()?.Active = false;
    }

    float Stroke(float time) => (time - m_BlinkTime - m_ClickInterval) / 3;

    CTween Grow(float from, float to, float time) => CTween.Do(from, to, Stroke(time), Transform.SetScale).SetEase(CTweenEase.EaseInOutQuad);

    CTween Glide(Transform from, Transform to, float time) =>
        CTween.DoValue(Stroke(time), way => Transform.Position = Vector3.Lerp(from.Position, to.Position, way)).SetEase(CTweenEase.EaseInOutQuad);
}
