using System;
using Engine;
using GlobalExtentions.Math;

namespace Meta.Rooms;

/// <summary>A part of a piece that is a moving figure. Its designs stand in the room's settings.</summary>
public class SkeletalFurnitureElement : FurnitureElementBase
{
    /// <summary>Its entry in the room's settings.</summary>
    public string m_NameFurniture = "";

    ISettingsFurniture m_furnitureList;
    Skeleton m_MeshRenderer;
    int m_CountSkeletal;
    Taiming taiming, taimingSkeletal;

    public override bool IsInteractible => m_CountSkeletal > 1;
    protected override ISettingsFurniture furnitureTransitionList => m_furnitureList;

    public override void OnInitialize()
    {
        (taiming, taimingSkeletal) = (new(), new());
        var follower = SceneObject.GetOrAdd<OutlineFollower>();
        follower.Skeleton = m_MeshRenderer = SceneObject.GetOrAdd<Skeleton>();
        var room = BundleRoom.Around(this);
        m_furnitureList = room.FurnituresAsset?.GetSetting<SettingFurnitureSkeletal>(m_NameFurniture);
        m_CountSkeletal = m_furnitureList?.Count ?? 0;
        Introduce(new GeneralSkeletalFurnitureData(
            room.Pictures, follower, m_MeshRenderer, room, Transform, m_MatGetter, taiming, taimingSkeletal, new(Transform), m_TargetStatement));
    }

    public override float GetCenterPoint() => m_MeshRenderer?.Bounds.Center.Y ?? 0;
    public override float GetBottomPoint() => m_MeshRenderer?.Bounds.Min.Y ?? 0;

    protected override void OnFrame()
    {
        taiming?.Update();
        taimingSkeletal?.Update();
    }

    /// <summary>Its timers stand still from now on: the design before must not stay half faded in the room.</summary>
    protected override void OnDisabled() => taiming?.Finish();
}

public enum TypeFader { OutUp = 0, InUp = 1 }

/// <summary>Fades a figure in quickly, or out slowly.</summary>
public class SkeletalAlphaFader : Component
{
    const string m_StraightAlpha = "_Alpha";

    Renderer m_Renderer;
    Action m_EndOut;
    bool m_IsFading;
    float speed;

    // The first is the opacity that it has, the second the one that it nears.
    float endAlpha = 1, startAlpha;

    /// <param name="resetOut">Whoever waits for an earlier fade hears of its end now.</param>
    public void LoadSkeletal(Renderer renderer, Action endOut, bool resetOut, TypeFader typeFader)
    {
        if (resetOut) m_EndOut?.Invoke();
        (endAlpha, startAlpha, speed) = typeFader == TypeFader.InUp ? (1f, 0f, 1 / 0.35f) : (0f, 1f, 1 / 0.1f);
        (m_EndOut, m_Renderer, m_IsFading) = (endOut, renderer, true);
    }

    protected override void OnFrame()
    {
        if (!m_IsFading) return;
        if (endAlpha.IsNear(startAlpha))
        {
            var then = m_EndOut;
            (m_IsFading, m_EndOut) = (false, null);
            then?.Invoke();
            return;
        }
        var step = speed * World.Time.Delta;
        endAlpha += System.Math.Clamp(startAlpha - endAlpha, -step, step);
        m_Renderer.Parameters.Set(m_StraightAlpha, endAlpha);
    }
}
