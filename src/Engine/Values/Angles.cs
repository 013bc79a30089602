using System.Numerics;

namespace Engine;

/// <summary>Rotations as angles in degrees about x, y and z, applied in the order z, x, y; read back as 0 to 360.</summary>
public static class Angles
{
    /// <summary>In radians.</summary>
    public const float Degree = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Degree, degrees.X * Degree, degrees.Z * Degree);

    public static Vector3 FromRotation(Quaternion q)
    {
        var sine = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        if (MathF.Abs(sine) > 0.99999f)
            return Positive(new Vector3(MathF.CopySign(90, sine), 2 * MathF.Atan2(q.Y, q.W) / Degree, 0));
        return Positive(new Vector3(
            MathF.Asin(sine) / Degree,
            MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y)) / Degree,
            MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z)) / Degree));
    }

    static Vector3 Positive(Vector3 degrees) => new(Positive(degrees.X), Positive(degrees.Y), Positive(degrees.Z));

    // A hair below zero is zero: else a rotation by 0 would read as 359.99999.
    static float Positive(float degrees) => degrees < -0.0001f ? degrees + 360 : Math.Max(degrees, 0);
}
