using System.Numerics;

namespace Engine;

public sealed class SpriteRenderer : Renderer
{
    [Stored] Sprite? sprite;

    public bool FlipX;
    public bool FlipY;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value)
                return;
            sprite = value;
            OnLooksChanged();
        }
    }

    public override Bounds Bounds
    {
        get
        {
            if (sprite is null)
                return new(Transform.Position, Vector3.Zero);
            var size = sprite.Size / sprite.PixelsPerUnit;
            var min = -sprite.Pivot * size;
            var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            for (var corner = 0; corner < 4; corner++)
            {
                var point = Transform.PointToWorld(new(min.X + (corner & 1) * size.X, min.Y + (corner >> 1) * size.Y, 0));
                low = Vector3.Min(low, point);
                high = Vector3.Max(high, point);
            }
            return Bounds.FromCorners(low, high);
        }
    }

    protected internal override void Draw(DrawBatch batch) { }
}
