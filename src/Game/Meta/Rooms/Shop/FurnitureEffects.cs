using System.Linq;
using System.Numerics;
using Engine;

namespace Meta.Rooms;

/// <summary>Dust and sparks around a piece that comes or changes.</summary>
public class FurnitureEffects : Component
{
    public Particles m_Dust;
    public Particles m_Sparks;

    /// <summary>Walls and floors would spread them too thin.</summary>
    public Vector2 m_LargestArea = new(9, 3.5f);

    public void RaiseDust(FurnitureShopBase shop)
    {
        var area = AreaOf(shop);
        Play(m_Dust, area with { Height = area.Height / 2 });
        Play(m_Sparks, area);
    }

    public void Celebrate(FurnitureShopBase shop) => Play(m_Sparks, AreaOf(shop));

    static void Play(Particles particles, Rect area)
    {
        (particles.Transform.Position, particles.Area) = (new(area.Center, 0), area.Size);
        particles.Play();
    }

    Rect AreaOf(FurnitureShopBase shop)
    {
        var box = shop.m_Furnitures.Where(element => element.TargetStatement).Select(element => element.Get<Renderer>()).OfType<Renderer>()
            .Select(renderer => renderer.Bounds).DefaultIfEmpty(new(shop.DragTargetPosition, Vector3.One / 2)).Aggregate((all, one) => all.Union(one));
        var size = Vector2.Min(box.Size.AsVector2() * 0.85f, m_LargestArea);
        return new(box.Center.AsVector2() - size / 2, size);
    }
}
