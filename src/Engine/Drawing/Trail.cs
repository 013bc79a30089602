using System.Numerics;

namespace Engine;

/// <summary>Draws a band from the object back along the way that it has come.</summary>
public sealed class Trail() : Ribbon(width: 0.2f)
{
    /// <summary>Seconds that a place stays visible.</summary>
    public float Time = 0.5f;

    /// <summary>While false, the trail doesn't grow and what is there fades.</summary>
    public bool IsEmitting = true;

    /// <summary>Units between two remembered places.</summary>
    const float Step = 0.05f;

    // The oldest place comes first; the last one moves with the object until it is a step away.
    readonly List<(Vector2 At, double Passed)> places = [];
    Vector2[] way = [];

    /// <summary>Forgets the way: for an object that jumps.</summary>
    public void Clear() => places.Clear();

    protected internal override void OnDisabled() => Clear();

    protected internal override void OnFrame()
    {
        var now = World.Time.Now;
        var old = 0;
        while (old < places.Count && now - places[old].Passed > Time)
            old++;
        places.RemoveRange(0, old);
        if (!IsEmitting)
            return;

        var position = Transform.Position;
        var here = new Vector2(position.X, position.Y);
        if (places.Count > 1 && Vector2.Distance(places[^2].At, here) < Step)
            places[^1] = (here, now);
        else
            places.Add((here, now));
    }

    public override Bounds Bounds
    {
        get
        {
            var (low, high) = (Transform.Position, Transform.Position);
            foreach (var (place, _) in places)
                (low, high) = (Vector3.Min(low, new(place, low.Z)), Vector3.Max(high, new(place, high.Z)));
            return Bounds.FromCorners(low, high);
        }
    }

    protected internal override void Draw(DrawBatch batch)
    {
        if (places.Count < 2)
            return;
        if (way.Length < places.Count)
            way = new Vector2[places.Capacity];
        for (var i = 0; i < places.Count; i++)
            way[i] = places[^(i + 1)].At;
        // Tweens move the object after its frame callback.
        if (IsEmitting)
            way[0] = new(Transform.Position.X, Transform.Position.Y);
        Draw(batch, way.AsSpan(0, places.Count));
    }
}
