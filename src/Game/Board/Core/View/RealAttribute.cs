using System;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of one element. It answers all that happens to the element with an animation, or with null for none.</summary>
/// <remarks>Its template carries no sorting group: <see cref="Init"/> adds the one that it has.</remarks>
public partial class RealAttribute : Component
{
    /// <summary>The order of what flies above the board.</summary>
    public const int FlyingOrder = 32767;

    /// <summary>Raised before the view goes.</summary>
    public event Action<RealAttribute> OnDestroed;

    /// <summary>The cell shows no ground while it holds this view.</summary>
    public bool disable_back;

    protected SpriteRenderer ren;
    protected AttributeData data;
    protected int? override_order;

    /// <summary>The main picture, on the view's own object; may be missing.</summary>
    public SpriteRenderer Renderer => ren != null ? ren : ren = Get<SpriteRenderer>();

    public AttributeType Type => data.type;
    public bool IsFloating => data.floating_attribute;
    public int DefaultOrder => data.order * 100;
    public int Order => override_order ?? DefaultOrder;

    /// <summary>Binds the view to its element.</summary>
    public virtual void Init(Attribute attribute)
    {
        data = attribute.data;
        ren = Renderer;
        var group = SceneObject.GetOrAdd<SortingGroup>();
        group.Layer = GameDefines.AttributesSortingLayerName;
        group.Order = DefaultOrder;
    }

    /// <summary>Takes the view off the board at once.</summary>
    public virtual void Destroy()
    {
        OnDestroed?.Invoke(this);
        OnDestroed = null;
        if (SceneObject == null)
            return;
        World.Tweens.KillOf(Transform);
        SceneObject.Destroy();
    }

    // ---- sorting

    public void SetLayerName(string layer)
    {
        if (Get<SortingGroup>() is { } group)
            group.Layer = layer;
    }

    /// <summary>For kinds that stack several views on a cell.</summary>
    public void OverrideSpriteOrder(int value) => override_order = value;

    public virtual void SetOrder(int order) => SceneObject.GetOrAdd<SortingGroup>().Order = order;

    /// <summary>A view that draws its parts apart, without a group, orders them itself.</summary>
    public virtual void RaiseOrder(int by)
    {
        if (Get<SortingGroup>() is { } group)
            group.Order += by;
    }

    // ---- what happens to the element

    /// <summary>Seconds until what it blows up goes.</summary>
    public virtual float DestructionTime() => 0;

    /// <summary>The player tried to move what it holds.</summary>
    public virtual Tween? BlockDrag() => null;

    public virtual Tween? Decrease() => Transform.ShakeScale(1, new Vector3(data.decreaseTime));

    /// <summary>Ends with <see cref="Destroy()"/>. The delay makes it slower, not later.</summary>
    public virtual Tween? Destruction(float delay) => Transform.ScaleTo(0, data.destroyTime + delay).WhenCompleted(Destroy);

    public virtual Tween? Increase() => null;

    public virtual Tween? Refill() => Transform.ShakeScale(1, new Vector3(0.2f));

    /// <summary>Its cell was selected.</summary>
    public virtual Tween? Active() => null;

    public virtual Tween? OnClick() => null;

    /// <summary>Its cell is selected no more. It may be on its way elsewhere by now.</summary>
    public virtual Tween? DeActive() => null;

    public virtual Tween? Create() => null;

    /// <summary>Comes to the board outside a collapse.</summary>
    public virtual Tween? FirstCreate()
    {
        Transform.LocalScale = Vector3.Zero;
        return new Sequence().Append(Transform.ScaleTo(1, 0.8f)).Eased(Ease.OutBounce);
    }

    /// <summary>A fall ends here.</summary>
    public virtual Tween? FallInteraction() => null;

    public virtual SpriteRenderer[] GetActiveMaterials() => [ren];

    /// <summary>Fades, with all its parts, when a won board clears.</summary>
    public virtual Tween? HideAttribute(float fadeTime) => FadeOut(SceneObject, fadeTime);

    protected static Sequence FadeOut(SceneObject parts, float time)
    {
        var sequence = new Sequence();
        foreach (var part in parts.FindAll<Renderer>())
            sequence.Insert(0, part.FadeTo(0, time));
        return sequence;
    }

    public virtual Tween? ShowAttribute() => null;
}

/// <summary>A view that shows how many layers its element has left.</summary>
public interface IHasDurability
{
    void SetDurability(int durability);
}

/// <summary>A view that another one can cover in its shape.</summary>
public interface IMasked
{
    Sprite MaskedSprite { get; }
}
