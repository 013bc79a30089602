using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>The view of one cell of a lantern. That of its last cell shows all of it; the others only pass on a touch.</summary>
public sealed class FireflyRealAttribute : RealAttribute, IHasDurability
{
    /// <summary>Has the clips "fish_drop", "destroy" and "block".</summary>
    public AnimatedBlocker m_Blocker;

    /// <summary>Holds all pictures: one cell wide and two high.</summary>
    public Transform m_BodyTransofrm;

    public Skeleton m_SkeletonAnimation;

    /// <summary>The firefly that rises from the lantern.</summary>
    public Transform m_FishTransform;

    /// <summary>By the number of fireflies.</summary>
    public List<string> m_Animations = [];

    /// <summary>Plays over that one when a firefly leaves.</summary>
    public string m_OpenAnimation;

    public Particles m_Shards;

    /// <summary>The player tried to move it; with <see cref="m_Durability"/>.</summary>
    public event Action<int> OnBlockFrag;

    bool m_IsUpperChild;
    int m_Id, m_Order;

    /// <summary>One less than the fireflies inside.</summary>
    int m_Durability;

    IReadOnlyCollection<RealAttribute> _otherAttributes = [];

    public int Id => m_Id;

    FireflyRealAttribute ParentAttribute => m_IsUpperChild ? _otherAttributes.OfType<FireflyRealAttribute>().FirstOrDefault(FindSameAttribute) : this;

    public bool FindSameAttribute(FireflyRealAttribute view) => !view.m_IsUpperChild && view.m_Id == m_Id;

    public void SetOtherAttributes(IReadOnlyCollection<RealAttribute> others) => _otherAttributes = others;

    public void SetFirefly(bool isChild, int durability, int id)
    {
        (m_Id, m_IsUpperChild, m_Order) = (id, isChild, DefaultOrder);
        m_BodyTransofrm.SceneObject.Active = !isChild;
        if (isChild)
            return;
        SetDurability(durability);
        ShowFireflies(World.Random.Range(0, m_SkeletonAnimation.Data.Find(m_Animations[0]).Duration));
    }

    /// <summary>Stands in the middle of so many rows and columns, as large as they allow.</summary>
    public void Fill(Point cells, float cellSize)
    {
        m_BodyTransofrm.LocalPosition = cellSize / 2 * new Vector3(1 - cells.y, cells.x - 1, 0);
        m_BodyTransofrm.LocalScale = new Vector3(Math.Min(cells.y, cells.x / 2f));
    }

    public void SetDurability(int durability) => ParentAttribute?.m_Durability = durability - 1;

    public void SetDefaultOrder() => SetOrder(m_Order);

    void ShowFireflies(float time) => m_SkeletonAnimation.Play(m_Animations[Math.Clamp(m_Durability + 1, 0, m_Animations.Count - 1)], loops: true).Time = time;

    public override Tween? Decrease()
    {
        ShowFireflies(m_SkeletonAnimation.Track(0).Time);
        m_SkeletonAnimation.Play(m_OpenAnimation, track: 1);
        m_FishTransform.SceneObject.Active = true;
        SetOrder(FlyingOrder);
        return m_Blocker.GetAnimationTween("fish_drop");
    }

    /// <summary>A copy of the firefly that has risen, in the place of the view's own.</summary>
    public SceneObject GetFishClone()
    {
        var clone = m_FishTransform.SceneObject.Clone(m_FishTransform.Parent.SceneObject);
        m_FishTransform.SceneObject.Active = false;
        return clone;
    }

    public override Tween? Destruction(float delay) => new Sequence()
        .Append(m_Blocker.GetAnimationTween("destroy"))
        .AppendCallback(() =>
        {
            m_Shards.PlayCopy(m_BodyTransofrm.Position);
            Destroy();
        });

    public override Tween? BlockDrag()
    {
        if (m_IsUpperChild)
            return ParentAttribute?.BlockDrag();
        OnBlockFrag?.Invoke(m_Durability);
        return m_Blocker.GetAnimationTween("block");
    }

    public override Tween? HideAttribute(float fadeTime) => m_SkeletonAnimation.FadeTo(0, fadeTime);
}

/// <summary>Plays clips with their events, and lets them run side by side.</summary>
public sealed class FireflyBlockerEffect : AnimatedBlocker
{
    public event Action OnMaxScale;

    /// <summary>For an event of a clip.</summary>
    public void CallMaxScaleAction() => OnMaxScale?.Invoke();

    public override Tween GetAnimationTween(Clip clip, float time)
    {
        var events = new Queue<ClipEvent>(clip.Events);
        return Tween.Value(0, clip.Length, time, at =>
        {
            if (events.TryPeek(out var next) && at > next.Time)
                events.Dequeue().Raise(SceneObject);
            clip.Pose(SceneObject, at);
        }).Of(this);
    }
}
