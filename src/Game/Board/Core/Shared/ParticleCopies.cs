using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>Particles that play once at a place.</summary>
public static class ParticleCopies
{
    /// <summary>Plays a copy of the template, which goes after its round, or after that many seconds. With a parent it moves along, sparks and all.</summary>
    public static Particles PlayCopy(this Particles template, Vector3 position, SceneObject parent = null, float? seconds = null)
    {
        var copy = template.SceneObject.Clone(position, Quaternion.Identity, parent).Get<Particles>();
        copy.SceneObject.Active = true;
        foreach (var part in copy.SceneObject.FindAll<Particles>())
            part.StaysInWorld &= parent == null;
        copy.Play();
        copy.SceneObject.Destroy(seconds ?? copy.Duration);
        return copy;
    }
}
