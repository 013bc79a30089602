using System.Numerics;

namespace Engine;

/// <summary>
/// Shows a figure and moves it. Animations play on tracks: a higher one changes what the lower ones leave. What no animation
/// touches stands as the figure was built.
/// </summary>
public sealed class Skeleton : Renderer
{
    [Stored] SkeletonData? data;

    /// <summary>The skin and the animation that it begins with.</summary>
    public string StartSkin = "";
    public string StartAnimation = "";

    /// <summary>Whether <see cref="StartAnimation"/> and <see cref="AnimationName"/> loop.</summary>
    public bool Loops = true;

    public float TimeScale = 1;

    readonly List<SkeletonTrack?> tracks = [];

    /// <summary>All that were made; one that plays no more and waits nowhere serves its animation again.</summary>
    readonly List<SkeletonTrack> made = [];

    bool isReady;
    string skin = "";
    BonePose[] poses = [];
    BonePose[] blendedFrom = [];
    float blended = float.PositiveInfinity;
    Matrix3x2[] matrices = [];
    string[] chosen = [];
    string[] shown = [];
    float[] alphas = [];
    SkeletonPart?[] parts = [];

    // The names that the parts were found by.
    string?[] found = [];

    /// <summary>An animation passed one of its events.</summary>
    public event Action<SkeletonEvent>? Happened;

    /// <summary>The figure. A new one begins from the start settings.</summary>
    public SkeletonData? Data
    {
        get => data;
        set
        {
            data = value;
            isReady = false;
            parts = [];
        }
    }

    /// <summary>The look that it has now; what the skin lacks comes from the shared one.</summary>
    public string Skin
    {
        get
        {
            Initialize();
            return skin;
        }
        set
        {
            Initialize();
            skin = value;
            Array.Clear(found);
            Pose();
        }
    }

    /// <summary>What plays on the first track. Setting it begins anew, also when it is the same name after an empty one; empty stops.</summary>
    public string AnimationName
    {
        get => Track(0)?.Animation.Name ?? "";
        set
        {
            if (value == AnimationName)
                return;
            if (value == "")
                Clear(0);
            else
                Play(value, Loops);
        }
    }

    /// <summary>Makes the figure ready, as happens by itself when it is first needed; again from the start settings when that is asked.</summary>
    public void Initialize(bool again = false)
    {
        if (data is null || isReady && !again)
            return;
        isReady = true;
        Array.Resize(ref poses, data.Bones.Length);
        Array.Resize(ref blendedFrom, poses.Length);
        Array.Resize(ref matrices, poses.Length);
        Array.Resize(ref chosen, data.Slots.Length);
        Array.Resize(ref shown, chosen.Length);
        Array.Resize(ref alphas, chosen.Length);
        Array.Resize(ref parts, chosen.Length);
        Array.Resize(ref found, chosen.Length);
        for (var i = 0; i < chosen.Length; i++)
            chosen[i] = data.Slots[i].Shows;
        Array.Clear(found);
        blended = float.PositiveInfinity;
        tracks.Clear();
        skin = StartSkin;
        if (StartAnimation != "")
            Play(StartAnimation, Loops);
        Pose();
    }

    public SkeletonTrack? Track(int track)
    {
        Initialize();
        return track < tracks.Count ? tracks[track] : null;
    }

    /// <summary>Plays an animation from its beginning; what waited on the track is forgotten.</summary>
    public SkeletonTrack? Play(string animation, bool loops = false, int track = 0)
    {
        if (Make(animation, loops) is not { } made)
            return null;
        while (tracks.Count <= track)
            tracks.Add(null);
        Begin(track, made);
        Pose();
        return made;
    }

    /// <summary>Plays an animation when the last one on the track is over: a looped one at the end of its round. The delay comes on top.</summary>
    public SkeletonTrack? Queue(string animation, bool loops = false, float delay = 0, int track = 0)
    {
        if (Track(track) is not { } last)
            return Play(animation, loops, track);
        if (Make(animation, loops) is not { } made)
            return null;
        while (last.Next is { } next)
            last = next;
        made.Delay = delay;
        return last.Next = made;
    }

    /// <summary>Stops a track; the figure goes back to how it was built.</summary>
    public void Clear(int track)
    {
        if (Track(track) is null)
            return;
        tracks[track] = null;
        Pose();
    }

    /// <summary>Shows another part in a slot, until an animation shows one there; an empty name hides it.</summary>
    public void Show(string slot, string part)
    {
        Initialize();
        if (data?.SlotNamed(slot) is not (>= 0 and var index))
        {
            EngineLog.Warning($"{this}: the skeleton has no slot \"{slot}\"");
            return;
        }
        chosen[index] = part;
        Pose();
    }

    SkeletonTrack? Make(string animation, bool loops)
    {
        Initialize();
        if (data?.Find(animation) is not { } found)
        {
            EngineLog.Warning($"{this}: the skeleton has no animation \"{animation}\"");
            return null;
        }
        foreach (var track in made)
            if (track.Animation == found && !IsInUse(track))
            {
                track.Restart(loops);
                return track;
            }
        var added = new SkeletonTrack(found, loops);
        made.Add(added);
        return added;
    }

    bool IsInUse(SkeletonTrack track)
    {
        foreach (var first in tracks)
            for (var at = first; at is not null; at = at.Next)
                if (at == track)
                    return true;
        return false;
    }

    void Begin(int track, SkeletonTrack next)
    {
        if (tracks[track] is not null && data!.Blend > 0)
        {
            poses.CopyTo(blendedFrom, 0);
            blended = 0;
        }
        tracks[track] = next;
    }

    // ---- time

    protected internal override void OnEnabled() => Initialize();

    protected internal override void OnFrame()
    {
        Initialize();
        var seconds = World.Time.Delta * TimeScale;
        if (data is null || seconds == 0)
            return;
        blended += seconds;
        for (var i = 0; i < tracks.Count; i++)
            if (tracks[i] is { } track)
                Advance(i, track, seconds);
        Pose();
    }

    void Advance(int index, SkeletonTrack track, float seconds)
    {
        var before = track.Before;
        var end = track.End;
        track.Advance(seconds);
        var isOver = track.Next is { } next && track.Time >= end + next.Delay;
        track.Before = isOver ? Math.Min(track.Time, end) : track.Time;
        Tell(track, before, track.Before);
        // Who hears of an event may play something else, or the same anew.
        if (!isOver || tracks[index] != track || track.Time == 0)
            return;
        Begin(index, track.Next!);
        Advance(index, track.Next!, track.Time - end - track.Next!.Delay);
    }

    // Times count on through the loops.
    void Tell(SkeletonTrack track, float after, float upTo)
    {
        var (events, length) = (track.Animation.Events, track.Animation.Duration);
        if (events.Length == 0 || Happened is null)
            return;
        var round = track.Loops && length > 0 ? MathF.Floor(Math.Max(after, 0) / length) * length : 0;
        do
        {
            foreach (var one in events)
                if (one.Time + round > after && one.Time + round <= upTo)
                    Happened?.Invoke(one);
            round += length;
        }
        while (track.Loops && length > 0 && round <= upTo);
    }

    // ---- pose

    void Pose()
    {
        if (data is null)
            return;
        for (var i = 0; i < poses.Length; i++)
            poses[i] = data.Bones[i].Pose;
        chosen.CopyTo(shown, 0);
        alphas.AsSpan().Fill(1);
        foreach (var track in tracks)
            if (track is not null)
                Apply(track.Animation, track.AnimationTime);

        var part = data.Blend > 0 ? blended / data.Blend : 1;
        for (var i = 0; i < poses.Length; i++)
        {
            if (part < 1)
                poses[i] = BonePose.Lerp(blendedFrom[i], poses[i], part);
            matrices[i] = poses[i].Matrix;
            if (data.Bones[i].Parent is >= 0 and var parent)
                matrices[i] *= matrices[parent];
        }
        for (var i = 0; i < parts.Length; i++)
        {
            if (ReferenceEquals(found[i], shown[i]))
                continue;
            found[i] = shown[i];
            parts[i] = data.Part(skin, i, shown[i]);
        }
    }

    void Apply(SkeletonAnimation animation, float time)
    {
        foreach (var track in animation.Bones)
            track.Apply(ref poses[track.Bone], time);
        foreach (var track in animation.Slots)
        {
            if (track.Alpha is { } alpha)
                alphas[track.Slot] *= alpha.At(time);
            foreach (var part in track.Shown)
                if (part.Time <= time)
                    shown[track.Slot] = part.Name;
        }
    }

    /// <summary>From a part's own space to the object, with the part that the slot shows; null when it shows none.</summary>
    internal SkeletonPart? PartOf(string slot, out Matrix3x2 place)
    {
        Initialize();
        place = Matrix3x2.Identity;
        if (data?.SlotNamed(slot) is not (>= 0 and var index) || parts[index] is not { } part)
            return null;
        place = part.Place.Matrix * matrices[data.Slots[index].Bone];
        return part;
    }

    // ---- drawing

    public override Bounds Bounds
    {
        get
        {
            Initialize();
            var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            Span<Vector2> corners = stackalloc Vector2[4], texels = stackalloc Vector2[4];
            for (var i = 0; i < parts.Length; i++)
                if (Lay(i, corners, texels))
                    foreach (var corner in corners)
                        (low, high) = (Vector3.Min(low, new(corner, 0)), Vector3.Max(high, new(corner, 0)));
            return low.X > high.X ? new(Transform.Position, Vector3.Zero) : Bounds.FromCorners(low, high);
        }
    }

    protected internal override void Draw(DrawBatch batch)
    {
        Span<Vector2> corners = stackalloc Vector2[4], texels = stackalloc Vector2[4];
        for (var i = 0; i < parts.Length; i++)
        {
            var slot = data!.Slots[i];
            var color = Color * slot.Color;
            color.A *= alphas[i];
            if (color.A > 0 && Lay(i, corners, texels))
                batch.Quad(parts[i]!.Sprite!.Texture, Material ?? (slot.IsAdditive ? Material.Additive : null), corners, texels, color.Argb);
        }
    }

    bool Lay(int slot, Span<Vector2> corners, Span<Vector2> texels)
    {
        if (parts[slot] is not { Sprite: { IsDestroyed: false } sprite } part)
            return false;
        sprite.Fill(sprite.Area, corners, texels);
        var place = part.Place.Matrix * matrices[data!.Slots[slot].Bone];
        ref readonly var toWorld = ref Transform.ToWorld;
        foreach (ref var corner in corners)
            corner = Vector2.Transform(Vector2.Transform(corner, place), toWorld);
        return true;
    }
}

/// <summary>An animation that plays on a track of a skeleton, or waits there. Once it does neither, it may be begun again.</summary>
public sealed class SkeletonTrack
{
    internal float Before = -1;
    internal float Delay;
    internal SkeletonTrack? Next;

    internal SkeletonTrack(SkeletonAnimation animation, bool loops)
    {
        Animation = animation;
        Loops = loops;
    }

    public SkeletonAnimation Animation { get; }
    public bool Loops { get; private set; }

    /// <summary>Seconds since it began, all rounds together.</summary>
    public float Time
    {
        get;
        set
        {
            field = value;
            // Events at the very beginning still count.
            Before = value == 0 ? -1 : value;
        }
    }

    internal void Restart(bool loops)
    {
        Loops = loops;
        Time = 0;
        Delay = 0;
        Next = null;
    }

    internal void Advance(float seconds)
    {
        var before = Before;
        Time += seconds;
        Before = before;
    }

    internal float AnimationTime =>
        !Loops || Animation.Duration <= 0 ? Math.Min(Time, Animation.Duration) : Time % Animation.Duration;

    /// <summary>When the next one may follow: the end, or that of the running round.</summary>
    internal float End
    {
        get
        {
            if (!Loops || Animation.Duration <= 0)
                return Animation.Duration;
            var rounds = MathF.Max(1, MathF.Ceiling(Before / Animation.Duration));
            return rounds * Animation.Duration;
        }
    }
}
