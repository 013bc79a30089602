using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Many small pictures that fly out and fade: sparks, drops, confetti. Angles are degrees, times seconds, and lengths units
/// of the object, so that the whole can be scaled, and lie on a canvas.
/// </summary>
public sealed class Particles : Renderer
{
    // ---- when they come

    /// <summary>How long it emits; how long one round is when it loops.</summary>
    public float Duration = 1;

    public bool Loops;

    /// <summary>Plays each time its object is switched on.</summary>
    public bool PlaysWhenEnabled;

    /// <summary>New ones a second.</summary>
    public float Rate;

    /// <summary>New ones a unit that the object moves; for particles that stay behind in the world.</summary>
    public float RatePerUnit;

    public ParticleBurst[] Bursts = [];

    /// <summary>More than these never live at a time.</summary>
    public int Most = 1000;

    // ---- where, and how they begin

    /// <summary>They begin anywhere in this area around the object; a point when it is empty.</summary>
    public Vector2 Area;

    public bool IsAreaRound = true;

    /// <summary>They fly off from the middle of the area; else up, within the spread.</summary>
    public bool FliesOutwards;

    /// <summary>The whole angle of the cone that they fly into; 360 for all around.</summary>
    public float Spread = 360;

    public FloatRange Life = 1;
    public FloatRange Speed = 1;
    public FloatRange Size = 0.2f;
    public FloatRange Angle;

    public Color StartColor = Color.White;

    /// <summary>Each takes a colour from anywhere in it, on top of the one above.</summary>
    public Gradient? StartColors;

    // ---- what becomes of them; curves and colours run over the life, 0 to 1

    /// <summary>Units a second, gained each second.</summary>
    public float Gravity;

    /// <summary>How far each turns a second.</summary>
    public FloatRange Spin;

    public Curve? SpeedOverLife;
    public Curve? SizeOverLife;
    public Gradient? ColorOverLife;

    /// <summary>A further speed, the same for all of an age.</summary>
    public ParticleDrift? Drift;

    // ---- looks

    /// <summary>Adds light instead of covering.</summary>
    public bool IsAdditive;

    /// <summary>Those in flight stay where they are when the object moves.</summary>
    public bool StaysInWorld = true;

    [Stored] Sprite[] sprites = [];

    /// <summary>The frames run over the life; else each shows one of them.</summary>
    public bool RunsThroughSprites;

    // White, with a clear rim that keeps its edges smooth when it turns.
    static readonly Lazy<Sprite> square = new(static () =>
    {
        using var surface = SKSurface.Create(new SKImageInfo(34, 34));
        using var paint = new SKPaint { Color = SKColors.White };
        surface.Canvas.DrawRect(1, 1, 32, 32, paint);
        return new("Square", new("Square", surface.Snapshot()), new(0, 0, 34, 34));
    });

    Shape[] shapes = [];
    Particle[] live = [];
    int count;
    RandomSource? random;
    float time = -1;
    float owed;
    Vector3 lastPosition;

    // World units to a unit of the object.
    float scale = 1;

    /// <summary>One picture, or the frames of a sheet. White squares when there is none.</summary>
    public Sprite[] Sprites
    {
        get => sprites;
        set
        {
            sprites = value;
            shapes = [];
        }
    }

    /// <summary>New ones still come.</summary>
    public bool IsEmitting => time >= 0;

    /// <summary>New ones come or old ones fly.</summary>
    public bool IsPlaying => IsEmitting || count > 0;

    /// <summary>How many fly.</summary>
    public int Count => count;

    /// <summary>Begins a round, with all particles below this object; those in flight stay.</summary>
    [Operation]
    public void Play() => Tell(SceneObject, static particles => particles.Begin());

    /// <summary>No new ones come, here and below; those in flight finish.</summary>
    [Operation]
    public void Stop() => Tell(SceneObject, static particles => particles.time = -1);

    /// <summary>Those in flight are gone at once.</summary>
    public void Clear() => count = 0;

    protected internal override void OnEnabled()
    {
        if (PlaysWhenEnabled)
            Begin();
    }

    // A pooled one must not come back with what flew when it was last used.
    protected internal override void OnDisabled()
    {
        time = -1;
        Clear();
    }

    protected internal override void OnFrame()
    {
        var seconds = World.Time.Delta;
        scale = new Vector2(Transform.ToWorld.M11, Transform.ToWorld.M12).Length();
        if (seconds <= 0 || scale == 0)
            return;
        Fly(seconds);
        if (IsEmitting)
            Emit(seconds);
    }

    static void Tell(SceneObject at, Action<Particles> news)
    {
        if (at.Get<Particles>() is { } particles)
            news(particles);
        foreach (var child in at.ChildList)
            Tell(child, news);
    }

    // ---- emission

    void Begin()
    {
        time = owed = 0;
        random ??= new((ulong)World.Random.Range(0, int.MaxValue));
        lastPosition = Transform.Position;
    }

    void Emit(float seconds)
    {
        var from = time;
        time += seconds;
        var end = Loops ? time : Math.Min(time, Duration);

        var position = Transform.Position;
        owed += Rate * Math.Max(0, end - from) + RatePerUnit * Vector3.Distance(position, lastPosition) / scale;
        var news = (int)owed;
        owed -= news;
        // Spread over the frame and the way, so that they come in a stream and not in clouds.
        for (var i = 1; i <= news; i++)
            Add(Vector3.Lerp(lastPosition, position, (float)i / news) - position, seconds * (1 - (float)i / news));
        lastPosition = position;

        foreach (var burst in Bursts)
            for (var at = burst.Time + (Loops ? MathF.Floor(from / Duration) * Duration : 0); at < time; at += Duration)
            {
                if (at >= from)
                    for (var i = random!.Range(burst.Min, burst.Max + 1); i > 0; i--)
                        Add(Vector3.Zero, time - at);
                if (!Loops)
                    break;
            }
        if (!Loops && time >= Duration)
            time = -1;
    }

    /// <summary>About how many fly at a time.</summary>
    int Expected => 8 + Bursts.Sum(static burst => burst.Max) + (int)(Rate * Math.Min(Duration, Life.Max));

    void Add(Vector3 behind, float age)
    {
        if (count == Most)
            return;
        if (count == live.Length)
            Array.Resize(ref live, Math.Min(Math.Max(count * 2, Expected), Most));

        var chance = random!;
        var start = IsAreaRound ? chance.InsideUnitCircle : new(chance.Range(-1f, 1f), chance.Range(-1f, 1f));
        var heading = FliesOutwards && start != Vector2.Zero
            ? MathF.Atan2(start.Y, start.X)
            : (90 + chance.Range(-Spread, Spread) / 2) * Angles.Degree;
        var (sin, cos) = MathF.SinCos(heading);
        var speed = new Vector2(cos, sin) * Speed.Draw(chance);
        var place = start * Area / 2;
        var size = Size.Draw(chance);
        if (StaysInWorld)
        {
            ref readonly var toWorld = ref Transform.ToWorld;
            place = Vector2.Transform(place, toWorld) + new Vector2(behind.X, behind.Y);
            speed = Vector2.TransformNormal(speed, toWorld);
            size *= scale;
        }
        ref var one = ref live[count];
        one = new Particle
        {
            Place = place,
            Speed = speed,
            Life = Math.Max(Life.Draw(chance), 0.001f),
            Size = size,
            Angle = Angle.Draw(chance) * Angles.Degree,
            Spin = Spin.Draw(chance) * Angles.Degree,
            Color = StartColors is { } colors ? StartColor * colors.At(chance.Value) : StartColor,
            Frame = chance.Range(0, Math.Max(sprites.Length, 1)),
        };
        if (Fly(ref one, age))
            count++;
    }

    // ---- flight

    void Fly(float seconds)
    {
        // Those that are left keep their order: what overlaps must not change places.
        var left = 0;
        for (var i = 0; i < count; i++)
            if (Fly(ref live[i], seconds))
            {
                if (left != i)
                    live[left] = live[i];
                left++;
            }
        count = left;
    }

    bool Fly(ref Particle one, float seconds)
    {
        one.Age += seconds;
        if (one.Age >= one.Life)
            return false;
        var t = one.Age / one.Life;
        var speed = SpeedOverLife is { } curve ? one.Speed * curve.At(t) : one.Speed;
        if (Drift is not null)
            speed += DriftAt(t);
        one.Fall -= (StaysInWorld ? Gravity * scale : Gravity) * seconds;
        one.Place += (speed + new Vector2(0, one.Fall)) * seconds;
        one.Angle += one.Spin * seconds;
        return true;
    }

    Vector2 DriftAt(float t)
    {
        var speed = Drift!.At(t);
        if (Drift.InWorld != StaysInWorld)
            speed = Vector3.Transform(speed, StaysInWorld ? Transform.Rotation : Quaternion.Inverse(Transform.Rotation));
        return new Vector2(speed.X, speed.Y) * (StaysInWorld ? scale : 1);
    }

    // ---- drawing

    public override Bounds Bounds
    {
        get
        {
            var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (ref readonly var one in live.AsSpan(0, count))
            {
                var reach = new Vector2(one.Size / 2);
                (low, high) = (Vector2.Min(low, one.Place - reach), Vector2.Max(high, one.Place + reach));
            }
            if (count == 0)
                return new(Transform.Position, Vector3.Zero);
            return StaysInWorld ? Bounds.FromCorners(new(low, 0), new(high, 0)) : Bounds.Around(Rect.FromCorners(low, high), Transform);
        }
    }

    protected internal override void Draw(DrawBatch batch)
    {
        if (count == 0)
            return;
        if (shapes.Length == 0)
            shapes = Array.ConvertAll(sprites.Length == 0 ? [square.Value] : sprites, static sprite => new Shape(sprite));
        var material = Material ?? (IsAdditive ? Material.Additive : null);
        ref readonly var toWorld = ref Transform.ToWorld;
        Span<Vector2> corners = stackalloc Vector2[4];
        foreach (ref readonly var one in live.AsSpan(0, count))
        {
            var t = one.Age / one.Life;
            var color = Color * one.Color;
            if (ColorOverLife is { } colors)
                color *= colors.At(t);
            var size = SizeOverLife is { } sizes ? one.Size * sizes.At(t) : one.Size;
            if (color.A <= 0 || size <= 0)
                continue;
            var shape = shapes[RunsThroughSprites ? Math.Min((int)(t * shapes.Length), shapes.Length - 1) : one.Frame % shapes.Length];
            var (sin, cos) = one.Angle == 0 ? (0, 1) : MathF.SinCos(one.Angle);
            var (along, up) = (new Vector2(cos, sin) * size, new Vector2(-sin, cos) * size);
            for (var i = 0; i < 4; i++)
            {
                var point = one.Place + along * shape.Corners[i].X + up * shape.Corners[i].Y;
                corners[i] = StaysInWorld ? point : Vector2.Transform(point, toWorld);
            }
            batch.Quad(shape.Texture, material, corners, shape.Texels, color.Argb);
        }
    }

    [StructLayout(LayoutKind.Auto)]
    struct Particle
    {
        public Vector2 Place, Speed;
        public float Fall, Age, Life, Size, Angle, Spin;
        public Color Color;
        public int Frame;
    }

    /// <summary>A sprite whose longer side is one unit.</summary>
    sealed class Shape
    {
        public readonly Texture Texture;
        public readonly Vector2[] Corners = new Vector2[4], Texels = new Vector2[4];

        public Shape(Sprite sprite)
        {
            Texture = sprite.Texture;
            var size = sprite.Size / MathF.Max(sprite.Size.X, sprite.Size.Y);
            sprite.Fill(new(-sprite.Pivot * size, size), Corners, Texels);
        }
    }
}

/// <summary>Particles that come at once, so many seconds into a round.</summary>
public record struct ParticleBurst(float Time, int Min, int Max)
{
    public ParticleBurst(float time, int count) : this(time, count, count) { }
}

/// <summary>A speed that changes over the life of particles, along each axis.</summary>
public sealed class ParticleDrift
{
    public ScaledCurve X, Y, Z;

    /// <summary>Along the axes of the world; else along those of the object.</summary>
    public bool InWorld;

    public Vector3 At(float time) => new(X.At(time), Y.At(time), Z.At(time));
}

/// <summary>A curve and the number that its values are multiplied by.</summary>
public struct ScaledCurve(float multiplier, Curve? curve = null)
{
    public float Multiplier = multiplier;
    public Curve? Curve = curve;

    public readonly float At(float time) => Curve is null ? Multiplier : Multiplier * Curve.At(time);
}
