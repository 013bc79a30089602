using System;
using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;
using Game.Delivery;
using Game.Foundation;
using Game.Ui;
using Meta.Hud;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Rooms;

/// <summary>The card that names a piece and its price. The player drags the piece from it to its place.</summary>
public class FurnitureInfoPad : InitializableBehavior
{
    /// <summary>The part of its way to the pointer that the piece makes in a sixtieth of a second.</summary>
    const float Smoothing = 0.3f;

    static readonly NumberFormatInfo inGroups = new() { NumberGroupSeparator = " " };
    static FurnitureInfoPad m_Instance;

    public TextEvent m_OnSetProductNameText = new();
    public TextEvent m_OnSetPriceText = new();
    public Image m_IconImage;
    public Image m_CurrencyImage;
    public CurrencyIconsAsset m_CurrencyIconsAsset;
    public Rectangle m_DraggableRect;

    /// <summary>The scene's own, where none is given.</summary>
    public Camera m_Camera, m_UICamera;

    /// <summary>Turns towards the place.</summary>
    public Rectangle m_ArrowTransform;

    public Rectangle m_ArrowView;
    public ClipPlayer m_Animation;
    public Clip m_Clip;
    public LocalizedString m_FreeLabel;
    public float m_ShowDuration = 0.25f;
    public float m_HideDuration = 0.1f;
    public float m_AnimOpenTime = 0.2f;
    public float m_ArrowYPos = -135.5f;

    /// <summary>Of the ring that marks the place. The arrow stands half-way to it, where the card leaves the way free.</summary>
    public float m_PlaceRadius;
    public CTweenEase m_MovementEase;

    /// <summary>From the place to the pad, in units.</summary>
    public Vector2 m_PointerOffset = new(-1.2f, 1);

    CanvasGroup m_CanvasGroup;
    Guid m_EntryID, returnID;
    Routine drag;

    // Start and end of its way, on the canvas.
    Vector2 _buttonPosition, _infoPadPos;

    float ArrowDistance
    {
        get
        {
            var way = _buttonPosition - _infoPadPos;
            var length = way.Length();
            var underCard = MathF.Min(length, Rectangle.Height / 2 * length / MathF.Abs(way.Y));
            return MathF.Max(-m_ArrowYPos, (underCard + length - m_PlaceRadius) / 2);
        }
    }

    static FurnitureInfoPad() => World.OnNewWorld(() => m_Instance = null);

    /// <summary>Hears where the pointer and the piece are in the world, and says whether that has bought it.</summary>
    public event Func<Vector2, Vector2, bool> OnDragEnds;

    public static FurnitureInfoPad Instance => m_Instance != null ? m_Instance : m_Instance = World.Current.Find<FurnitureInfoPad>();
    public static Vector2 Pivot => new(0.175f, 0.5f);
    public static Vector2 Size => Instance.IfAlive() is { } pad ? pad.Rectangle.Size * pad.SceneObject.Root.Transform.Scale.AsVector2() : new(480, 160);

    public float CamerasRatio => (m_UICamera.IfAlive() ?? World.Camera).Size / (m_Camera.IfAlive() ?? World.Camera).Size;

    Vector2 m_MousePosition => World.Input.PointerPosition.ToWorldPosition(m_Camera).AsVector2() * CamerasRatio;

    public override void Initialize()
    {
        m_CanvasGroup = SceneObject.GetOrAdd<CanvasGroup>();
        SceneObject.GetOrAdd<EventTrigger>().Add(PointerEventKind.Down, PointerDown);
    }

    public Sprite GetCurrencySprite(Type currency) => currency is not null && m_CurrencyIconsAsset.TryGetSprite(currency, out var sprite) ? sprite : null;

    public void SetInfo(string p_name, int p_price, Type currency_type, Sprite p_icon)
    {
        StartInitialization();
        m_OnSetProductNameText.Raise(p_name);
        m_OnSetPriceText.Raise(p_price < 1 ? m_FreeLabel : p_price.ToString("N0", inGroups));
        m_IconImage.Sprite = p_icon;
        m_CurrencyImage.Sprite = GetCurrencySprite(currency_type) ?? m_CurrencyImage.Sprite;
    }

    /// <summary>Finds room for the pad beside a place of the world.</summary>
    public void SetPosition(Rectangle safeZone, Vector2 buttonPosition)
    {
        var canvas = Canvas.OutermostAbove(safeZone.SceneObject).Transform;
        Vector2 OnCanvas(Vector2 point) => canvas.PointToLocal(new(point, 0)).AsVector2();
        Vector2 Corner(Vector2 corner) => OnCanvas(safeZone.PointToWorld(new(corner, 0)).AsVector2());
        var zone = Rect.FromCorners(Corner(safeZone.LocalRect.Min), Corner(safeZone.LocalRect.Max));
        var offset = m_PointerOffset;

        // The whole card, or the HUD would lie on it.
        if (OnCanvas(buttonPosition + offset).Y + Rectangle.LocalRect.Max.Y > zone.Max.Y)
            offset.Y = -offset.Y;
        if (OnCanvas(buttonPosition + offset).X < zone.Min.X)
            offset.X = -offset.X;
        Rectangle.AnchoredPosition = _buttonPosition = OnCanvas(buttonPosition);
        _infoPadPos = OnCanvas(buttonPosition + offset);

        // The card reaches far to the right of its pivot, and must not leave the window there.
        _infoPadPos.X = MathF.Min(_infoPadPos.X, zone.Max.X - Rectangle.LocalRect.Min.X - Rectangle.LocalRect.Max.X);
        m_ArrowTransform.SetLocalZAngle(CTween.GetAngleFromDirection(_buttonPosition - _infoPadPos) + 90);
    }

    public void Show() => VisibilityTween(true, m_ShowDuration).Play();
    public void Hide() => VisibilityTween(false, m_HideDuration).Play();

    // ---- dragging

    /// <summary>The whole card can be taken. Beside the piece, that comes into the player's hand.</summary>
    public void PointerDown(PointerEvent pointer) => BeginDrag(pointer.Target.IsWithin(m_DraggableRect.SceneObject) ? OffsetFromPointer : Vector2.Zero);

    [Operation] public void PointerDownEmulation() => BeginDrag(OffsetFromPointer);

    Vector2 OffsetFromPointer => m_DraggableRect.Position.AsVector2() - m_MousePosition;

    void BeginDrag(Vector2 offset)
    {
        CTween.Destroy(returnID, false);
        drag?.Stop();
        drag = StartRoutine(Drag(offset));
    }

    [Operation]
    public void ReturnDraggedItem() =>
        Tweening.Replace(ref returnID, () => m_DraggableRect.DOLocalMove(Vector3.Zero, 0.2f).SetEase(CTweenEase.EaseOutCirc), finishes: false);

    [Operation]
    public void ReturnDraggedItemImmediately()
    {
        CTween.Destroy(returnID, false);
        m_DraggableRect.LocalPosition = Vector3.Zero;
    }

    protected override void OnDestroyed() => CTween.Destroy(m_EntryID, false);

    IEnumerator Drag(Vector2 m_Offset)
    {
        // A scripted drag begins before its press.
        while (!World.Input.IsDown() && !World.Input.WentUp())
            yield return null;
        while (World.Input.IsDown())
        {
            var part = 1 - MathF.Pow(1 - Smoothing, World.Time.RealDelta * 60);
            m_DraggableRect.Position = Vector3.Lerp(m_DraggableRect.Position, new(m_MousePosition + m_Offset, 0), part);
            yield return null;
        }
        if (World.Input.WasCancelled)
            ReturnDraggedItem();
        else
            OnDragEnds?.Invoke(m_MousePosition, m_DraggableRect.Position.AsVector2());
    }

    CTween VisibilityTween(bool show, float time)
    {
        StartInitialization();
        CTween.Destroy(m_EntryID, false);
        drag?.Stop();
        var queue = show ? Opening(time) : Closing(time);
        m_EntryID = queue.ID;
        return queue;
    }

    CTween Opening(float time) => CTween.Queue()
        .AppendCallback(() =>
        {
            SceneObject.Active = true;
            m_CanvasGroup.Alpha = 1;
            m_CanvasGroup.BlocksPointer = true;
            Transform.LocalScale = Vector3.One;
            m_Clip.Pose(m_Animation.SceneObject, 0);
            ReturnDraggedItemImmediately();
        })
        .Append(CTween.Group(
            Rectangle.DOAnchoredMove(new Vector3(_buttonPosition, 0), new Vector3(_infoPadPos, 0), time).SetEase(m_MovementEase),
            m_ArrowView.DOAnchoredMove(Vector3.Zero, new Vector3(0, -ArrowDistance, 0), time).SetEase(m_MovementEase)))
        .Append(m_Animation.DOClip(m_Clip, m_AnimOpenTime));

    CTween Closing(float time) => CTween.Queue()
        .AppendCallback(() => m_CanvasGroup.BlocksPointer = false)
        .Append(CTween.Group(m_CanvasGroup.DoFade(0, time), Transform.DoScale(0.2f, time).SetEase(CTweenEase.EaseInCirc)))
        .AppendCallback(() =>
        {
            SceneObject.Active = false;
            ReturnDraggedItemImmediately();
        });
}
