using System.Numerics;
using Engine;
using Game.Foundation;
using RorirIzido;

namespace Rewards;

/// <summary>One icon, or one coin, on its way to a counter.</summary>
public class FlyObject : Component
{
    const float ModelTrailWidth = 0.6f;
    const float ModelTrailTime = 0.1f;

    public SpriteRenderer iconObject;
    public Trail m_Trail;
    [NotStored] public SceneObject model;

    /// <summary>As the template has it.</summary>
    float? trailWidth;

    public SpriteRenderer spriteRenderer => iconObject;

    public void SetSprite(Sprite icon) => iconObject.Sprite = icon;

    public void SetScale(float scale)
    {
        Transform.SetScale(scale);
        SetTrailWidth(scale);
    }

    /// <summary>Shows a copy of the model in place of the icon.</summary>
    public void SetInit(SceneObject modelTemplate)
    {
        model = modelTemplate.Clone(iconObject.SceneObject);
        iconObject.Enabled = false;
        m_Trail.IfAlive()?.Enabled = false;
        m_Trail = model.Find<Trail>(inactiveToo: true);
        trailWidth = null;
        m_Trail.IfAlive()?.Time = ModelTrailTime;
        SetTrailWidth(ModelTrailWidth);
    }

    public Renderer GetRenderer() => model != null ? model.Find<MeshRenderer>(inactiveToo: true) : iconObject;

    public void SetSortingOrder(int order)
    {
        foreach (var group in SceneObject.FindAll<SortingGroup>(inactiveToo: true))
            group.Order = order;
    }

    /// <summary>The colour of its shader, if it has one, that fades with it.</summary>
    public string GetColorProperty() => model != null ? "_TintColor" : "_Color";

    /// <summary>The scale at which the icon is as large as the target.</summary>
    public Vector3 ScaleFor(Rectangle target) => new(target.Size * target.Scale.AsVector2() / iconObject.Sprite.Area.Size, Transform.LocalScale.Z);

    public CTween<Vector3> ScaleTween(Vector3 scale, float time) => CTween.Do(() => Transform.LocalScale, to => Transform.LocalScale = to, scale, time).Of(this);

    public CTween FadeTween(float time) => CTween.DoValueInvert(time, SetAlpha).Of(this);

    public void SetAlpha(float alpha)
    {
        foreach (var renderer in SceneObject.FindAll<Renderer>())
            renderer.SetAlpha(alpha);
    }

    void SetTrailWidth(float factor) => m_Trail.IfAlive()?.Width = (trailWidth ??= m_Trail.Width) * factor;
}
