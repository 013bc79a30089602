using System.Numerics;

namespace Engine;

/// <summary>A figure put together from pictures on bones, with its looks and its movements. Made by a <see cref="SkeletonBuilder"/>.</summary>
public sealed class SkeletonData : Record
{
    /// <summary>Each comes after its parent.</summary>
    public SkeletonBone[] Bones = [];

    /// <summary>From back to front.</summary>
    public SkeletonSlot[] Slots = [];

    /// <summary>The first one holds what all others share.</summary>
    public SkeletonSkin[] Skins = [];

    public SkeletonAnimation[] Animations = [];

    /// <summary>Seconds in which one animation runs over into the next.</summary>
    public float Blend;

    public SkeletonAnimation? Find(string animation)
    {
        foreach (var one in Animations)
            if (one.Name == animation)
                return one;
        return null;
    }

    /// <summary>-1 when there is none of that name.</summary>
    public int SlotNamed(string name)
    {
        for (var i = 0; i < Slots.Length; i++)
            if (Slots[i].Name == name)
                return i;
        return -1;
    }

    /// <summary>What that skin, or else the shared one, has of that name for the slot.</summary>
    internal SkeletonPart? Part(string skin, int slot, string name)
    {
        if (name == "")
            return null;
        foreach (var one in Skins)
            if (one.Name == skin && one.Find(slot, name) is { } part)
                return part;
        return Skins is [var shared, ..] ? shared.Find(slot, name) : null;
    }
}

/// <summary>A point that others hang on and turn about; all values against the parent.</summary>
public sealed class SkeletonBone
{
    public string Name = "";

    /// <summary>The parent's number; -1 for the figure itself.</summary>
    public int Parent = -1;

    public BonePose Pose = BonePose.Still;
}

/// <summary>How a bone stands: units and degrees.</summary>
public record struct BonePose(Vector2 Position, float Angle, Vector2 Scale)
{
    public static readonly BonePose Still = new(Vector2.Zero, 0, Vector2.One);

    public readonly Matrix3x2 Matrix =>
        Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Angle * Angles.Degree) * Matrix3x2.CreateTranslation(Position);

    public static BonePose Lerp(BonePose from, BonePose to, float t) =>
        new(Vector2.Lerp(from.Position, to.Position, t), from.Angle + (to.Angle - from.Angle) * t, Vector2.Lerp(from.Scale, to.Scale, t));
}

/// <summary>A place in the drawing order that shows one part at a time.</summary>
public sealed class SkeletonSlot
{
    public string Name = "";
    public int Bone;

    /// <summary>The name of the part that it shows at first; nothing when empty.</summary>
    public string Shows = "";

    public Color Color = Color.White;
    public bool IsAdditive;
}

/// <summary>A set of parts that give the figure one look.</summary>
public sealed class SkeletonSkin
{
    public string Name = "";
    public SkeletonPart[] Parts = [];

    internal SkeletonPart? Find(int slot, string name)
    {
        foreach (var part in Parts)
            if (part.Slot == slot && part.Name == name)
                return part;
        return null;
    }
}

/// <summary>A picture at its place on a bone.</summary>
public sealed class SkeletonPart
{
    public int Slot;
    public string Name = "";
    public Sprite? Sprite;

    /// <summary>Where the picture's pivot lies against the bone.</summary>
    public BonePose Place = BonePose.Still;
}

/// <summary>One movement of the figure.</summary>
public sealed class SkeletonAnimation
{
    public string Name = "";

    /// <summary>Seconds.</summary>
    public float Duration;

    public BoneTrack[] Bones = [];
    public SlotTrack[] Slots = [];

    /// <summary>In order of time.</summary>
    public SkeletonEvent[] Events = [];

    /// <summary>When the event of that name happens for the first time; null if it never does.</summary>
    public float? TimeOf(string happening)
    {
        foreach (var one in Events)
            if (one.Name == happening)
                return one.Time;
        return null;
    }
}

/// <summary>What a track changes: it adds to angle and position, and multiplies the scale.</summary>
public enum BoneValue { Angle, X, Y, ScaleX, ScaleY }

public sealed class BoneTrack
{
    public int Bone;
    public BoneValue Value;
    public Curve Curve = new();

    internal void Apply(ref BonePose pose, float time)
    {
        var value = Curve.At(time);
        switch (Value)
        {
            case BoneValue.Angle:
                pose.Angle += value;
                break;
            case BoneValue.X:
                pose.Position += new Vector2(value, 0);
                break;
            case BoneValue.Y:
                pose.Position += new Vector2(0, value);
                break;
            case BoneValue.ScaleX:
                pose.Scale *= new Vector2(value, 1);
                break;
            case BoneValue.ScaleY:
                pose.Scale *= new Vector2(1, value);
                break;
        }
    }
}

public sealed class SlotTrack
{
    public int Slot;

    /// <summary>Multiplies the alpha.</summary>
    public Curve? Alpha;

    /// <summary>Which part is shown from which time on.</summary>
    public ShownPart[] Shown = [];
}

public struct ShownPart(float time, string name)
{
    public float Time = time;
    public string Name = name;
}

/// <summary>A name that is called when an animation passes a time.</summary>
public struct SkeletonEvent(float time, string name)
{
    public float Time = time;
    public string Name = name;
}
