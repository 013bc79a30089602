using System.Numerics;
using Engine;

/// <summary>From pixels of the screen to the world, through the main camera unless another is given.</summary>
public static class InputExtentions
{
    public static Vector3 ToWorldPosition(this Vector2 screen_point, Camera camera = null) => Or(camera).ScreenToWorld(screen_point);

    /// <summary>Finds the place at a depth of the world.</summary>
    public static Vector3 GetWorldPositionOnPlane(this Vector2 screen_point, float depth, Camera camera = null)
    {
        var ray = Or(camera).RayThrough(screen_point);
        // A camera that looks along the plane never meets it.
        return ray.Direction.Z == 0 ? ray.Origin : ray.At((depth - ray.Origin.Z) / ray.Direction.Z);
    }

    static Camera Or(Camera camera) => camera != null ? camera : World.Current.Camera;
}
