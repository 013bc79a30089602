using System.Numerics;

namespace Engine;

/// <summary>The way that a value takes from where it stands when its tween starts.</summary>
abstract class Way
{
    /// <summary>Null where the start is part of the way itself.</summary>
    public abstract void Begin(Vector4? start);

    /// <summary>0 is the start, 1 the end; eases and onward loops go beyond.</summary>
    public abstract Vector4 At(float progress);
}

/// <summary>Straight to a value, or by an amount.</summary>
sealed class StraightWay : Way
{
    Vector4 start, change, to;
    bool adds;

    public static StraightWay To(Vector4 value) => new() { to = value };
    public static StraightWay By(Vector4 amount) => new() { change = amount, adds = true };

    /// <summary>From a start that is known beforehand.</summary>
    public static StraightWay Between(Vector4 from, Vector4 to) => new() { start = from, change = to - from, to = to };

    public override void Begin(Vector4? now)
    {
        if (now is null)
            return;
        start = now.Value;
        if (!adds)
            change = to - start;
    }

    // Exactly the end value at the end: who compares or rounds gets no 0.99999.
    public override Vector4 At(float progress) => progress == 1 && !adds ? to : start + change * progress;
}

/// <summary>The shortest turn to a rotation.</summary>
sealed class TurnWay : Way
{
    Quaternion start, to;

    public static TurnWay To(Quaternion rotation) => new() { to = rotation };

    public override void Begin(Vector4? now) => start = now is { } q ? new(q.X, q.Y, q.Z, q.W) : Quaternion.Identity;

    public override Vector4 At(float progress)
    {
        var q = Quaternion.Slerp(start, to, progress);
        return new(q.X, q.Y, q.Z, q.W);
    }
}

/// <summary>Swings about the start and comes to rest there: an even one pushes there and back, an uneven one goes astray at random.</summary>
sealed class SwingWay : Way
{
    readonly List<Vector3> swings = [Vector3.Zero];
    Vector3 strength;
    Vector4 start;

    /// <summary>Whole pixels, or degrees, only.</summary>
    bool snaps;

    /// <summary>Randomness is how many degrees a swing may stray from the opposite of the last one.</summary>
    public static SwingWay Shake(Vector3 strength, float seconds, int vibrations, float randomness, bool snaps, bool fades)
    {
        var way = new SwingWay { strength = strength, snaps = snaps };
        var random = World.Current.Random;
        var last = CountOf(vibrations, seconds);
        // Along the axis when there is but one, anywhere when there are more.
        var angle = strength.X == 0 ? 90 : strength.Y == 0 ? 0 : random.Range(0f, 360f);
        for (var i = 1; i < last; i++)
        {
            var (sin, cos) = MathF.SinCos(angle * Angles.Degree);
            way.swings.Add(new Vector3(cos, sin, strength.X == 0 ? sin : cos) * (fades ? 1 - (i - 1f) / last : 1));
            angle += 180 + random.Range(-randomness, randomness);
        }
        way.swings.Add(default);
        return way;
    }

    /// <summary>Elasticity is how far it swings beyond the start on the way back, 0 to 1.</summary>
    public static SwingWay Punch(Vector3 strength, float seconds, int vibrations, float elasticity)
    {
        var way = new SwingWay { strength = strength };
        var last = CountOf(vibrations, seconds);
        for (var i = 1; i < last; i++)
            way.swings.Add(new Vector3(i % 2 == 1 ? 1 : -elasticity) * (1 - (i - 1f) / last));
        way.swings.Add(default);
        return way;
    }

    static int CountOf(int vibrations, float seconds) => Math.Max(2, (int)(vibrations * seconds));

    public override void Begin(Vector4? now) => start = now ?? default;

    public override Vector4 At(float progress)
    {
        var along = Math.Clamp(progress, 0, 1) * (swings.Count - 1);
        var index = Math.Min((int)along, swings.Count - 2);
        var t = along - index;
        var away = Vector3.Lerp(swings[index], swings[index + 1], t * t * (3 - 2 * t)) * strength;
        if (snaps)
            away = new(MathF.Round(away.X), MathF.Round(away.Y), MathF.Round(away.Z));
        return start + new Vector4(away, 0);
    }
}
