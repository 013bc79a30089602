using System.Numerics;

namespace Engine;

/// <summary>
/// Puts a figure together from pictures that were drawn as layers of one canvas. Places are pixels of that canvas from its
/// upper left corner; the middle of the canvas becomes the middle of the figure.
/// </summary>
public sealed class SkeletonBuilder(string name, float width, float height, float pixelsPerUnit = 100)
{
    readonly List<SkeletonBone> bones = [];
    readonly List<Vector2> pivots = [];
    readonly List<SkeletonSlot> slots = [];
    readonly List<(string Name, List<SkeletonPart> Parts)> skins = [("", [])];
    readonly List<SkeletonAnimation> animations = [];
    float blend;

    /// <summary>Adds a bone that turns about that place.</summary>
    public SkeletonBuilder Bone(string name, float x, float y, string parent = "")
    {
        var pivot = Place(x, y);
        var above = parent == "" ? -1 : BoneNamed(parent);
        bones.Add(new() { Name = name, Parent = above, Pose = BonePose.Still with { Position = pivot - (above < 0 ? Vector2.Zero : pivots[above]) } });
        pivots.Add(pivot);
        return this;
    }

    /// <summary>Adds a slot before all others so far. It shows the part of the name given, or the one called like the slot.</summary>
    public SkeletonBuilder Slot(string name, string bone, string? shows = null, bool isAdditive = false)
    {
        slots.Add(new() { Name = name, Bone = BoneNamed(bone), Shows = shows ?? name, IsAdditive = isAdditive });
        return this;
    }

    /// <summary>Gives a slot a picture that all skins share. A slot may have several, under names.</summary>
    public SkeletonBuilder Part(string slot, Sprite? sprite, string? name = null) => Part("", slot, sprite, name);

    /// <summary>Gives a slot the picture that it has in one skin.</summary>
    public SkeletonBuilder Part(string skin, string slot, Sprite? sprite, string? name)
    {
        var middle = sprite is null ? Vector2.Zero : (sprite.Pivot - new Vector2(0.5f)) * sprite.Size / pixelsPerUnit;
        return Add(skin, slot, sprite, name, BonePose.Still with { Position = middle - pivots[slots[SlotNamed(slot)].Bone] });
    }

    /// <summary>Gives a slot a picture that is no layer of the canvas: its pivot hangs on the bone.</summary>
    public SkeletonBuilder Hang(string slot, Sprite sprite, float scale = 1, string? name = null) =>
        Add("", slot, sprite, name, BonePose.Still with { Scale = new(scale) });

    SkeletonBuilder Add(string skin, string slot, Sprite? sprite, string? name, BonePose place)
    {
        var parts = skins.Find(one => one.Name == skin).Parts;
        if (parts is null)
        {
            parts = [];
            skins.Add((skin, parts));
        }
        parts.Add(new() { Slot = SlotNamed(slot), Name = name ?? slot, Sprite = sprite, Place = place });
        return this;
    }

    /// <summary>One look: a picture for each slot.</summary>
    public SkeletonBuilder Skin(string name, params (string Slot, Sprite? Sprite)[] pictures)
    {
        foreach (var (slot, sprite) in pictures)
            Part(name, slot, sprite, null);
        return this;
    }

    public SkeletonBuilder Animation(string name, float seconds, Action<Movement> describe)
    {
        var movement = new Movement(this);
        describe(movement);
        animations.Add(movement.Build(name, seconds));
        return this;
    }

    /// <summary>Lets one animation run over into the next.</summary>
    public SkeletonBuilder Blended(float seconds)
    {
        blend = seconds;
        return this;
    }

    public SkeletonData Build() => new()
    {
        Name = name,
        Bones = [.. bones],
        Slots = [.. slots],
        Skins = [.. skins.Select(skin => new SkeletonSkin { Name = skin.Name, Parts = [.. skin.Parts] })],
        Animations = [.. animations],
        Blend = blend,
    };

    Vector2 Place(float x, float y) => new Vector2(x - width / 2, height / 2 - y) / pixelsPerUnit;

    int BoneNamed(string bone) =>
        bones.FindIndex(one => one.Name == bone) is >= 0 and var index ? index : throw new ArgumentException($"Skeleton {name}: there is no bone \"{bone}\"");

    int SlotNamed(string slot) =>
        slots.FindIndex(one => one.Name == slot) is >= 0 and var index ? index : throw new ArgumentException($"Skeleton {name}: there is no slot \"{slot}\"");

    /// <summary>What moves in one animation, as points of time and value that are joined smoothly.</summary>
    public sealed class Movement
    {
        readonly SkeletonBuilder figure;
        readonly List<BoneTrack> boneTracks = [];
        readonly List<SlotTrack> slotTracks = [];
        readonly List<SkeletonEvent> events = [];

        internal Movement(SkeletonBuilder figure) => this.figure = figure;

        /// <summary>Degrees, to the left.</summary>
        public Movement Turn(string bone, params (float Time, float Angle)[] points) => Track(bone, BoneValue.Angle, points);

        /// <summary>Turns at an even pace, so that a loop runs on without a halt.</summary>
        public Movement Spin(string bone, float seconds, float angle)
        {
            var pace = angle / seconds;
            var even = new Curve(new(0, 0, pace, pace), new(seconds, angle, pace, pace));
            boneTracks.Add(new() { Bone = figure.BoneNamed(bone), Value = BoneValue.Angle, Curve = even });
            return this;
        }

        /// <summary>Units to the right.</summary>
        public Movement MoveX(string bone, params (float Time, float X)[] points) => Track(bone, BoneValue.X, points);

        /// <summary>Units up.</summary>
        public Movement MoveY(string bone, params (float Time, float Y)[] points) => Track(bone, BoneValue.Y, points);

        public Movement ScaleX(string bone, params (float Time, float Scale)[] points) => Track(bone, BoneValue.ScaleX, points);
        public Movement ScaleY(string bone, params (float Time, float Scale)[] points) => Track(bone, BoneValue.ScaleY, points);
        public Movement Scale(string bone, params (float Time, float Scale)[] points) => ScaleX(bone, points).ScaleY(bone, points);

        public Movement Fade(string slot, params (float Time, float Alpha)[] points)
        {
            slotTracks.Add(new() { Slot = figure.SlotNamed(slot), Alpha = Curve.Through(points) });
            return this;
        }

        /// <summary>Shows other parts from certain times on; an empty name hides the slot.</summary>
        public Movement Show(string slot, params (float Time, string Part)[] parts)
        {
            slotTracks.Add(new() { Slot = figure.SlotNamed(slot), Shown = Array.ConvertAll(parts, part => new ShownPart(part.Time, part.Part)) });
            return this;
        }

        public Movement Event(float time, string name)
        {
            events.Add(new(time, name));
            return this;
        }

        Movement Track(string bone, BoneValue value, (float Time, float Value)[] points)
        {
            boneTracks.Add(new() { Bone = figure.BoneNamed(bone), Value = value, Curve = Curve.Through(points) });
            return this;
        }

        internal SkeletonAnimation Build(string name, float seconds) => new()
        {
            Name = name,
            Duration = seconds,
            Bones = [.. boneTracks],
            Slots = [.. slotTracks],
            Events = [.. events.OrderBy(happening => happening.Time)],
        };
    }
}
