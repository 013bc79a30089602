using System.Numerics;
using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>What the entries of creatures and their like have in common.</summary>
static class Creatures
{
    /// <summary>A pixel of a picture of one cell, as a place in its view.</summary>
    public static Vector3 Pixel(float x, float y) => new Vector3(x - 64, 64 - y, 0) * CellTemplate.Size / 128;

    public static Transform Place(this SceneObject parent, string name, float x, float y)
    {
        var place = parent.AddChild(name).Transform;
        place.LocalPosition = Pixel(x, y);
        return place;
    }

    /// <summary>Lets the part move for ever, out of step with its like.</summary>
    public static void Idles(this SceneObject part, float seconds, params ClipTrack[] tracks)
    {
        part.Loop(seconds, tracks);
        part.Add<IdleMotion>();
    }

    public static ClipTrack Turning(params (float, float)[] angles) => ClipTrack.Of((Transform part) => part.LocalAngles.Z, Curve.Through(angles));

    public static ClipTrack Rising(params (float, float)[] heights) => ClipTrack.Of((Transform part) => part.LocalPosition.Y, Curve.Through(heights));

    /// <summary>What is thrown over the board.</summary>
    public static SpriteRenderer Thrown(Sprite? picture) =>
        new SceneObject("Thrown").Add(new SpriteRenderer { Sprite = picture, Layer = GameDefines.AttributesLayer, Order = RealAttribute.FlyingOrder });

    /// <summary>Sparks that stay behind on the way of what carries them.</summary>
    public static Particles Trail(string color) => Bursts.Effect("Trail", 0.5f, order: RealAttribute.FlyingOrder - 1, own: new()
    {
        Loops = true, PlaysWhenEnabled = true, RatePerUnit = 5,
        Area = new(0.5f), Speed = (0.2f, 0.9f), Life = (0.25f, 0.45f),
        Size = (0.25f, 0.55f), SizeOverLife = Bursts.Shrinking,
        Angle = (0, 90), Spin = (-200, 200),
        Sprites = [Art.Blockers.BitSpark], StartColors = new(Color.White, Color.Parse(color)), IsAdditive = true,
    }).Get<Particles>()!;

    /// <summary>A little cloud with sparks in it.</summary>
    public static Particles Puff(string cloud, string sparks) => Bursts.Effect("Puff", 0.7f)
        .With("Cloud", Bursts.Dust(4, Color.Parse(cloud)))
        .With("Sparks", Bursts.Sparks(9, 5, 0.55f, Color.White, Color.Parse(sparks), 0.5f))
        .Get<Particles>()!;

    /// <summary>A bird brings its own bushes.</summary>
    public static Attribute[] InBushes(Attribute bird, Spot spot) =>
        spot.Level[spot.Point].Exists(element => element.type == AttributeType.Bushes) ? [bird] : [bird, new(AttributeType.Bushes)];

    /// <summary>A limit to how many come is never below what the goal asks for.</summary>
    public static void SupplyGoal(ImagineModule rules)
    {
        if (((IRespawnRuleModule)rules).RespawnRule is { requed: > 0 } supply)
            supply.requed = Math.Max(supply.requed, ((IWinConditionModule)rules).WinConditions.Sum(goal => goal.count));
    }

    /// <summary>The cells that a move empties or blasts.</summary>
    public static IReadOnlyList<Point> Struck(PossibleChain move, ImagineTable table) =>
        table[move.to_move].attribute_group.GetAttribute(AttributeType.BangPowerup) is { } bomb
            ? table.BangSModule.GetBangedPoints(move.to_move, bomb.PowerupSubtype)
            : move.all_points;

    /// <summary>The elements of a kind on these cells and beside them.</summary>
    public static IEnumerable<Attribute> Near(IReadOnlyList<Point> cells, ImagineTable table, AttributeType type) =>
        table.FieldsAround(cells).Concat(cells).Select(point => table[point].attribute_group.GetAttribute(type)).OfType<Attribute>();
}
