using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore;

/// <summary>The view of a tray with one little cake for each colour.</summary>
public sealed class CakeRealAttribute : RealAttribute
{
    /// <summary>Seconds in which a part goes.</summary>
    public const float PartTime = 0.3f;

    public CakePartsColor Colors = [];

    /// <summary>One set for each number of parts.</summary>
    public CakeParts[] Cakes = [];

    public Particles m_Crumbs;

    /// <summary>The parts that are still there.</summary>
    readonly Dictionary<PureGemColors, CakePart> cakePart = [];

    public override void Init(Attribute attribute)
    {
        base.Init(attribute);
        Load(attribute.SpecialCake.Colors);
    }

    public void Load(List<PureGemColors> colors)
    {
        foreach (var parts in Cakes)
            ActiveCake(parts, parts.Count == colors.Count);
        foreach (var (place, color) in colors.Index())
        {
            cakePart[color] = GetCakePart(colors.Count)[place + 1];
            cakePart[color].LoadColor(Colors[color]);
        }
    }

    public CakeParts GetCakePart(int countParts) => Cakes.First(parts => parts.Count == countParts);

    public static void ActiveCake(CakeParts parts, bool active)
    {
        foreach (var part in parts.Values)
            part.SceneObject.Active = active;
    }

    public bool IsCheckColor(PureGemColors color) => cakePart.ContainsKey(color);

    public override Tween? BlockDrag() => Transform.JellyBounce(0.15f);

    /// <summary>The part of that colour hops up, and is gone.</summary>
    public Tween? CustomDecrease(PureGemColors color) => !cakePart.Remove(color, out var part) ? null : new Sequence()
        .Append(part.Transform.MoveLocalYTo(part.Transform.LocalPosition.Y + 0.3f, PartTime / 2).Eased(Ease.OutQuad))
        .Join(part.Transform.ScaleTo(1.3f, PartTime / 2))
        .AppendCallback(() => m_Crumbs.PlayCopy(part.Transform.Position))
        .Append(part.Transform.ScaleTo(0, PartTime / 2))
        .AppendCallback(() => part.SceneObject.Active = false);
}

/// <summary>One little cake, in layers that take its colour.</summary>
public sealed class CakePart : Component
{
    public SpriteRenderer foundation, shine, sidePart, flare, outline;

    /// <summary>The gem's sign on top: the cakes differ by more than their colour.</summary>
    public SpriteRenderer topping;

    public void LoadColor(CakeColorPart color)
    {
        (foundation.Color, shine.Color, sidePart.Color, flare.Color, outline.Color) =
            (color.foundation, color.shine, color.sidePart, color.flare, color.outline);
        topping.Sprite = color.topping;
    }
}

public sealed class CakeColorPart
{
    public Color foundation, shine, sidePart, flare, outline;
    public Sprite topping;
}

/// <summary>By their numbers, from 1 on.</summary>
public sealed class CakeParts : Dictionary<int, CakePart>;

public sealed class CakePartsColor : Dictionary<PureGemColors, CakeColorPart>;
