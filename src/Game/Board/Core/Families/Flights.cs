using System.Numerics;
using Engine;
using RorirIzido;

namespace GameCore;

/// <summary>The ways of what flies over the board.</summary>
static class Flights
{
    /// <summary>Flies along a curve that bends towards the control point: all of it, or from one part of it to another, 0 to 1.</summary>
    public static Tween FlyAlong(this Transform flying, Vector3 start, Vector3 control, Vector3 goal, float time, float from = 0, float to = 1) => Tween
        .Value(from, to, time, (flying, start, control, goal), static (x, way) => x.flying.Position = CTweenBezier3.CalculateBezierPoint(way, x.start, x.control, x.goal))
        .Of(flying);
}
