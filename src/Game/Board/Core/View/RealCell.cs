using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of one cell: its ground, the views that stand on it, and the player's hand.</summary>
public sealed class RealCell : Component, IDraggable, IClickable
{
    static readonly Color usualFlash = new(0.45f, 0.45f, 0.45f, 0);

    /// <summary>Once for each drag, when its direction is clear.</summary>
    public event Action<RealCell, Direction> OnDragPerformed;
    public event Action<RealCell> OnClick;

    /// <summary>x: row from the top, y: column.</summary>
    [NotStored] public Point coordinates;

    /// <summary>Holds the floating views; goes to another cell with them.</summary>
    public MovableGroup movable_group;

    /// <summary>Holds the other views.</summary>
    public Transform static_parent;

    public SpriteRenderer cellBackground;

    /// <summary>The ground of every second cell.</summary>
    public Sprite m_OtherBackground;

    public SpriteRenderer m_BackFlash;

    Collider cellCollider;

    /// <summary>All views on the cell, in the order in which they came.</summary>
    readonly List<RealAttribute> attributes = [];

    /// <summary>Pixels.</summary>
    readonly float drag_perform_distance = 15;
    Vector2 begin_drag_point;
    bool drag_performed;

    public void Init()
    {
        cellCollider = Get<BoxCollider>();
        if ((coordinates.x + coordinates.y) % 2 == 1)
            cellBackground.Sprite = m_OtherBackground;
    }

    public MovableGroup Movable => movable_group;
    public Transform MoveTrans => movable_group.Transform;
    public SceneObject staticGroup => static_parent.SceneObject;
    public Collider getCollider => cellCollider;
    public SpriteRenderer CellSpriter => cellBackground;
    public Bounds bounds => cellBackground.Bounds;
    public IReadOnlyList<RealAttribute> Views => attributes;
    public bool HasAttributes => attributes.Count > 0;
    public int AttributesCount => attributes.Count;

    // ---- the player's hand

    // A quick flick is over within a frame: it counts from where the pointer was before.
    public void OnBeginDrag(PointerEvent eventData) => begin_drag_point = eventData.Position - eventData.Delta;

    public void OnDrag(PointerEvent eventData)
    {
        if (drag_performed)
            return;
        var way = eventData.Position - begin_drag_point;
        var (across, along) = (Math.Abs(way.X), Math.Abs(way.Y));
        if (across > drag_perform_distance && across > along)
            PerformDrag(way.X > 0 ? Direction.Right : Direction.Left);
        else if (along > drag_perform_distance && along > across)
            PerformDrag(way.Y > 0 ? Direction.Up : Direction.Down);
    }

    public void PerformDrag(Direction dir)
    {
        drag_performed = true;
        OnDragPerformed?.Invoke(this, dir);
    }

    public void OnEndDrag(PointerEvent eventData) => drag_performed = false;

    public void OnPointerClick(PointerEvent eventData) => OnClick?.Invoke(this);

    // ---- views come and go

    /// <summary>Puts a view on the cell: in its middle, or where it is now.</summary>
    public void AddAttribute(RealAttribute attribute, bool savePosition)
    {
        if (attribute.disable_back)
            cellBackground.Enabled = false;
        if (attribute.IsFloating)
            movable_group.AddAttribute(attribute);
        else
            attribute.SceneObject.SetParent(static_parent.SceneObject);
        if (attribute.Get<SortingGroup>() is { } group)
            group.Enabled = true;
        if (!savePosition)
            attribute.Transform.LocalPosition = Vector3.Zero;
        attribute.Transform.LocalScale = new Vector3(attribute.Type == AttributeType.PureColor ? Testing.Extentions.Utils.CheapsSize : 1);
        Register(attribute);
    }

    public void RegistrateAttribute(RealAttribute[] attributes_to_add)
    {
        foreach (var attribute in attributes_to_add)
            Register(attribute);
    }

    void Register(RealAttribute attribute)
    {
        attribute.OnDestroed += RemoveAttribute;
        attributes.Add(attribute);
    }

    /// <summary>Forgets a view, which stays as it is.</summary>
    public void ExpelAttribute(RealAttribute attribute)
    {
        if (attribute is null)
            return;
        attribute.OnDestroed -= RemoveAttribute;
        attributes.Remove(attribute);
    }

    public void ExpelAttribute(RealAttribute[] attributes)
    {
        foreach (var attribute in attributes)
            ExpelAttribute(attribute);
    }

    /// <summary>A view of the cell is about to go.</summary>
    public void RemoveAttribute(RealAttribute attribute)
    {
        attributes.Remove(attribute);
        movable_group.attributes.Remove(attribute);
        if (attribute.disable_back)
            cellBackground.Enabled = true;
    }

    /// <summary>Drops and hides all views of a kind; the caller destroys or replaces them.</summary>
    public void ForceRemoveAttribute(AttributeType type)
    {
        foreach (var view in GetAttributes(type))
        {
            Release(view);
            if (view != null)
                view.SceneObject.Active = false;
        }
    }

    /// <summary>Destroys the floating views.</summary>
    public void Clear()
    {
        foreach (var view in movable_group.attributes.ToArray())
        {
            Release(view);
            if (view == null)
                continue;
            view.SceneObject.Active = false;
            view.Destroy();
        }
    }

    /// <summary>The view is the cell's no more: no later collapse finds it here, and no fall takes it for the cell's content.</summary>
    public void Release(RealAttribute view)
    {
        ExpelAttribute(view);
        RemoveAttribute(view);
    }

    /// <summary>Exchanges all that floats with another cell. On screen it stays where it is.</summary>
    public void SwapMovable(RealCell fromCell)
    {
        ExpelMovable();
        fromCell.ExpelMovable();
        (movable_group, fromCell.movable_group) = (fromCell.movable_group, movable_group);
        TakeMovable();
        fromCell.TakeMovable();
    }

    void ExpelMovable()
    {
        foreach (var attribute in movable_group.attributes)
            ExpelAttribute(attribute);
    }

    void TakeMovable()
    {
        movable_group.SceneObject.SetParent(SceneObject);
        foreach (var attribute in movable_group.attributes)
            Register(attribute);
    }

    /// <summary>Brings back what a view above had hidden.</summary>
    public void ShowAttributes()
    {
        foreach (var attribute in attributes)
            if (attribute != null && attribute.Name != "null")
                attribute.SetLayerName(GameDefines.AttributesSortingLayerName);
    }

    // ---- questions

    public RealAttribute GetAttribute(AttributeType type)
    {
        foreach (var attribute in attributes)
            if (attribute.Type == type)
                return attribute;
        return null;
    }

    public List<RealAttribute> GetAttributes(AttributeType type) => attributes.FindAll(attribute => attribute.Type == type);

    public RealAttribute GetAttribute(Predicate<RealAttribute> request) => attributes.Find(request);

    /// <summary>The gem, or what has taken its place, also while both are there.</summary>
    public RealAttribute GetMovableAttribute() => attributes.FindLast(static attribute => attribute.IsFloating && attribute.DefaultOrder == 0);

    public RealAttribute[] GetMovableAttributes() => attributes.Where(static attribute => attribute.IsFloating).ToArray();

    /// <summary>The topmost floating view.</summary>
    public RealAttribute PeekMovableAttribute() =>
        attributes.Where(static attribute => attribute.IsFloating).MaxBy(static attribute => attribute.DefaultOrder);

    /// <summary>How the views take a landing.</summary>
    public Tween? GetInteractionTween()
    {
        foreach (var attribute in attributes)
            if (attribute.FallInteraction() is { } answer)
                return answer;
        return null;
    }

    /// <summary>Whether the floating views are of the same kinds as the elements.</summary>
    public bool ValidateRealAndImagine(List<Attribute> attributes)
    {
        var shown = movable_group.attributes.Select(view => view.Type).Order().ToArray();
        var meant = attributes.Select(element => element.type).Order().ToArray();
        return shown.AsSpan().StartsWith(meant);
    }

    // ---- effects

    public Sequence Flash(float time, float brightness) => Flash(usualFlash, time, brightness);

    /// <summary>Lights the cell's ground up and lets it fade.</summary>
    public Sequence Flash(Color color, float time, float brightness)
    {
        var sequence = new Sequence();
        if (GetAttribute(AttributeType.Void) != null)
            return sequence;
        return sequence
            .AppendCallback(() => m_BackFlash.Color = color)
            .Append(m_BackFlash.FadeTo(brightness, 0.2f * time))
            .Append(m_BackFlash.FadeTo(0, 0.8f * time));
    }

    public Sequence HideEntireCell()
    {
        const float time = 0.5f;
        var sequence = new Sequence().Insert(0, cellBackground.FadeTo(0, time));
        foreach (var attribute in attributes)
            sequence.Insert(0, attribute.HideAttribute(time));
        return sequence;
    }
}
