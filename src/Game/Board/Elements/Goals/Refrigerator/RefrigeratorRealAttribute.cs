using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of a refrigerator. The note on its door says how much ice is left.</summary>
public sealed class RefrigeratorRealAttribute : LargeRealAttribute, IHasDurability
{
    /// <summary>Holds all that shows.</summary>
    public Transform m_Body;

    /// <summary>The door.</summary>
    public SpriteRenderer Close, Open;
    public TextMesh Num;

    /// <summary>What is inside, from one shelf of ice on.</summary>
    public List<SpriteRenderer> Ices = [];

    public Particles destroyIceParticle, onClick;
    public Projectile IcePrefab;

    int durability;

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        SetDurability(attribute.durability);
        ShowPieces(durability);
    }

    public void SetDurability(int durability) => this.durability = durability;

    void ShowPieces(int shelves) => Num.Content = (shelves * RefrigeratorModule.Pieces).ToString(CultureInfo.InvariantCulture);

    /// <summary>Comes after <see cref="SetDurability"/>, and shows the shelf that is about to go.</summary>
    public Sequence OpenDoor() => new Sequence()
        .Insert(0, m_Body.JellyBounce(0.14f))
        .Insert(0.1f, Open.FadeTo(1, 0.2f))
        .Insert(0.1f, Ices[durability].FadeTo(1, 0.2f))
        .Insert(0.2f, Close.FadeTo(0, 0.1f))
        .InsertCallback(0.2f, () => Num.Enabled = false);

    public Sequence DestroyIce() => new Sequence()
        .AppendCallback(() => Burst(destroyIceParticle))
        .Insert(0, Ices[durability].FadeTo(0, 0.4f))
        .Insert(0, Left.IfAlive()?.FadeTo(1, 0.1f));

    public Sequence CloseDoor()
    {
        var shelves = durability;
        return new Sequence()
            .Insert(0.1f, Close.FadeTo(1, 0.4f))
            .Insert(0.3f, Open.FadeTo(0, 0.2f))
            .Insert(0.3f, Left.IfAlive()?.FadeTo(0, 0.2f))
            .InsertCallback(0.5f, () =>
            {
                ShowPieces(shelves);
                Num.Enabled = true;
            });
    }

    SpriteRenderer Left => durability > 0 ? Ices[durability - 1] : null;

    /// <summary>A piece that waits unseen for its flight.</summary>
    public Projectile GetIce()
    {
        var piece = IcePrefab.SceneObject.Clone(Transform.Position, Quaternion.Identity);
        piece.Active = false;
        return piece.Get<Projectile>();
    }

    protected override Tween? Refuse()
    {
        // A shake ends where it began.
        if (World.Tweens.AnyOf(m_Body))
            return null;
        Burst(onClick);
        return m_Body.ShakePosition(0.2f, new Vector3(0.1f, 0, 0), vibrations: 20);
    }

    public override Tween? Destruction(float delay) => new Sequence().AppendCallback(() => Burst(destroyIceParticle)).Append(base.Destruction(delay));
}
