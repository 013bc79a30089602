using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Ui;

/// <summary>A helmet that rises into place on a figure, and then turns golden.</summary>
public class HelmetAnimation : Component
{
    static readonly Vector2 GoldStart = new(0, -0.7f);

    public Transform m_HelmetBody;
    public Particles m_GoldParts, m_GoldOffParts;
    public Skeleton m_HelmetGold, m_HelmetFront, m_HelmetBack;
    public Skeleton[] m_Animations = [];

    /// <summary>Where the figure of each animation lies among the game's content.</summary>
    public string[] m_SkeletonPath = [];
    public string[] m_HelmetSkins = [];
    public MaterialProperty m_GoldTintColorProperty = new();

    float? restScale;

    public Color m_GoldTintColor
    {
        get => m_GoldTintColorProperty.Material.IfAlive() is { } material && material.Parameters.TryGet(m_GoldTintColorProperty, out Vector4 tint) ? tint : Color.Clear;
        set => m_GoldTintColorProperty.Material.IfAlive()?.Parameters.Set(m_GoldTintColorProperty, value);
    }

    public void Show()
    {
        if (m_HelmetBody == null)
            return;
        foreach (var animation in m_Animations)
            animation.Initialize(again: true);
        var (gold, gilding) = (m_HelmetGold.Transform, m_GoldParts.Duration - 0.5f);
        SceneObject.Active = true;
        m_GoldTintColor = Color.White.WithAlpha(0);
        gold.LocalPosition = new(GoldStart, 0);
        gold.LocalScale = new(0.5f);
        CTween.Group(
            m_HelmetBody.DOLocalMove(new(0, -5), Vector2.Zero, 1.4f).SetEase(CTweenEase.EaseOutBack, 2),
            m_HelmetBody.DoScale(0, restScale ??= m_HelmetBody.LocalScale.X, 1.4f).SetEase(CTweenEase.EaseOutBack, 2),
            CTween.Queue().AppendInterval(0.7f).AppendCallback(m_GoldParts.Play).AppendInterval(0.5f).Append(CTween.Group(
                gold.DOLocalMove(GoldStart, Vector2.Zero, gilding),
                CTween.Do(() => m_GoldTintColor, tint => m_GoldTintColor = tint, Color.White, gilding),
                gold.DoScale(1, gilding)))).Play();
    }

    public void Hide()
    {
        if (m_HelmetBody == null)
            return;
        m_GoldParts.Stop();
        CTween.Group(m_HelmetBody.DOLocalMove(new(0, -15, 0), 0.4f).SetEase(CTweenEase.EaseInBack, 2), CTween.DelayCall(0.2f, m_GoldOffParts.Play)).Play();
    }

    /// <summary>Beyond the last skin, the last one.</summary>
    public void SetSkin(int index) => m_HelmetFront.StartSkin = m_HelmetBack.StartSkin = m_HelmetSkins[int.Min(index, m_HelmetSkins.Length - 1)];

    public void LoadSkeletons() => LoadSkeletonAnimations();

    public void LoadSkeletonAnimations()
    {
        foreach (var (animation, path) in m_Animations.Zip(m_SkeletonPath))
            animation.Data = World.Resources.Load<SkeletonData>(path);
    }

    public void Unload()
    {
        foreach (var animation in m_Animations.Where(animation => animation != null))
            animation.Destroy();
    }
}
