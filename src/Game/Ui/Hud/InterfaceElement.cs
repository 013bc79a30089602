using System;
using System.Numerics;
using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Ui;

/// <summary>One thing in a strip of the HUD, known by its key.</summary>
public class InterfaceElement : Component
{
    const float SlideTime = 0.2f;
    const float SlideDistance = 200;

    public string m_InterfaceKey = "";

    /// <summary>Shown, or on its way in.</summary>
    public bool m_IsActive = true;

    /// <summary>What is moved, faded and measured: the element's own rectangle, or one below it.</summary>
    public Rectangle m_BaseRectTransform;

    /// <summary>The side of the screen that it leaves by.</summary>
    public BaseAlignment m_HideDirection;

    /// <summary>Its place in the row, the lowest first.</summary>
    public int m_Order;
    public SceneEvent m_OnSizeChanged = new();

    protected CanvasGroup m_CanvasGroup;
    protected Guid VisibilityID;

    Vector2 _size, _targetPosition;
    Guid _moveID;

    public string InterfaceKey => m_InterfaceKey;
    public Rectangle BaseRectTransform => m_BaseRectTransform;
    public int Order => m_Order;

    /// <summary>While true, its key doesn't show it.</summary>
    public bool IsDisabled { get; set; }

    Vector2 HiddenPosition => _targetPosition + SlideDistance * m_HideDirection.Outwards();

    public virtual void Initialize()
    {
        m_CanvasGroup = m_BaseRectTransform.SceneObject.GetOrAdd<CanvasGroup>();
        _size = m_BaseRectTransform.Size;
        m_BaseRectTransform.SizeChanged -= OnRectTransformDimensionsChange;
        m_BaseRectTransform.SizeChanged += OnRectTransformDimensionsChange;
    }

    public Vector2 GetElementSize()
    {
        if (m_BaseRectTransform != null)
            return _size = m_BaseRectTransform.Size;
        EngineLog.Error($"Base rect for {this} is NULL!");
        return Vector2.Zero;
    }

    public virtual void SetElementTargetPosition(Vector2 position) => _targetPosition = position;

    public virtual void SetElementToTargetPosition() => m_BaseRectTransform.AnchoredPosition = _targetPosition;

    public virtual void SlideElementToTargetPosition() =>
        Tweening.Replace(ref _moveID, () => m_BaseRectTransform.DOAnchoredMove(_targetPosition, SlideTime).SetEase(CTweenEase.EaseOutCirc).SetUnscaledDeltaTime());

    public void Show() => Tweening.Replace(ref VisibilityID, () => CTween.Queue()
        .AppendCallback(() => m_IsActive = SceneObject.Active = m_BaseRectTransform.SceneObject.Active = true)
        .Append(ShowTween())
        .AddListenerOnComplete(OnShowCompleted));

    public void Hide() => Tweening.Replace(ref VisibilityID, () => CTween.Queue()
        .AppendCallback(() => m_IsActive = false)
        .Append(HideTween())
        .AppendCallback(() => SceneObject.Active = false));

    public virtual void ShowImmediately() => m_IsActive = m_BaseRectTransform.SceneObject.Active = true;
    public virtual void HideImmediately() => m_IsActive = m_BaseRectTransform.SceneObject.Active = false;

    public virtual void OnInterfaceFocus(bool focus) { }

    /// <summary>The scene ends. May run twice, and is the only word that an element hears which never was shown.</summary>
    public virtual void ForceDestroy() { }

    protected virtual CTween ShowTween() => BaseEffect(HiddenPosition, _targetPosition, CTweenEase.EaseOutCirc, 0, 1, SlideTime);
    protected virtual CTween HideTween() => BaseEffect(_targetPosition, HiddenPosition, CTweenEase.EaseOutCirc, 1, 0, SlideTime);
    protected virtual void OnShowCompleted() { }

    protected CTween BaseEffect(Vector2 startP, Vector2 endP, CTweenEase ease, float startF, float endF, float time) => CTween.Group(
        CTween.Do(() => startP, place => m_BaseRectTransform.AnchoredPosition = place, endP, time).SetEase(ease).SetUnscaledDeltaTime(),
        m_CanvasGroup.DOFade(startF, endF, time).SetUnscaledDeltaTime());

    protected override void OnDestroyed()
    {
        CTween.Destroy(VisibilityID, false);
        ForceDestroy();
    }

    void OnRectTransformDimensionsChange()
    {
        if (_size == m_BaseRectTransform.Size)
            return;
        _size = m_BaseRectTransform.Size;
        m_OnSizeChanged?.Raise();
    }
}
