using System;
using System.Linq;
using System.Numerics;
using Engine;

namespace Meta.Rooms;

/// <summary>A floor in parts that are laid one after the other.</summary>
public class FloorAnimated : Component
{
    public MeshRenderer[] mesh = [];
    public Animator animator;
    public string animationName = "";

    /// <summary>Seconds that each part takes to come down.</summary>
    public float m_PartTime;

    public Vector3 positionCorrect;

    /// <summary>Degrees.</summary>
    public Vector3 rotateCorrect;

    Material material;

    /// <summary>Seconds until all parts lie.</summary>
    public float Duration => Laying.IfAlive()?.Length ?? 0;

    Clip Laying => Array.Find(animator.States, state => state.Name == animationName)?.Clip;

    public void LoadMaterial(Material material)
    {
        this.material = material != null ? material.Copy() : new Material();
        foreach (var part in mesh)
            part.Material = this.material;
    }

    public void SetTexture(Sprite texture, int IDShaderTexture)
    {
        if (material == null)
            return;
        if (Parameters.NameOf(IDShaderTexture) != Shader.MainTexture)
            material.SetPicture(IDShaderTexture, texture);
        else
            foreach (var part in mesh)
                part.Sprite = texture;
    }

    public void SetColor(Color color, int IDShaderColor) => material.IfAlive()?.Parameters.Set(Parameters.NameOf(IDShaderColor), color);

    public Texture GetTexture(int IDShaderTexture)
    {
        if (material == null)
            return null;
        return material.Parameters.TryGet(Parameters.NameOf(IDShaderTexture), out Texture texture) ? texture : mesh.FirstOrDefault()?.Sprite.IfAlive()?.Texture;
    }

    public Color? GetColor(int IDShaderColor)
    {
        if (material == null)
            return null;
        return material.Parameters.TryGet(Parameters.NameOf(IDShaderColor), out Vector4 color) ? (Color)color : null;
    }

    public void SetSpeedAnimator(float speed) => animator.Speed = speed;

    public void PlayAnimation(string animationName)
    {
        animator.Enabled = true;
        animator.Play(animationName);
    }

    public void SetActiv(bool activ)
    {
        SceneObject.Active = activ;
        if (activ)
            PlayAnimation(animationName);
    }

    /// <summary>All parts lie at once.</summary>
    public void Finish()
    {
        animator.Enabled = false;
        Laying.IfAlive()?.Pose(animator.SceneObject, Duration);
    }

    protected override void OnStarted() => (Transform.LocalPosition, Transform.LocalAngles) = (positionCorrect, rotateCorrect);
}
