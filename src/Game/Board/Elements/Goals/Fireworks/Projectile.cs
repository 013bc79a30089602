using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using MatchAudio;
using RorirIzido;

namespace GameCore;

/// <summary>What a launcher throws at a cell: a petard, a lamp, a piece of ice.</summary>
public sealed class Projectile : Component
{
    /// <summary>Seconds from the start until it lands, and until the board goes on.</summary>
    public const float FlightTime = 0.7f, BusyTime = 1;

    /// <summary>Points up.</summary>
    public SpriteRenderer Picture;

    /// <summary>Bursts where it lands.</summary>
    public Particles m_Hit;

    /// <summary>Units by which its way is drawn ahead of it, and astray.</summary>
    public float m_Thrust = 10, m_Stray = 2;

    /// <summary>It looks where it flies.</summary>
    public bool m_Turns = true;

    /// <summary>Sets out where it points, comes round to the cell, and goes.</summary>
    public void Fly(RealCell target, SoundController landing)
    {
        var start = SceneObject.TakeOff().Position;
        var goal = target.Transform.Position;
        var ahead = start + m_Thrust * Vector3.Transform(Vector3.UnitY, Transform.Rotation);
        var astray = new Vector3(new Vector2(2 * start.X - goal.X, start.Y + goal.Y) + m_Stray * World.Random.InsideUnitCircle, 0);

        Tween.Value(0, 1, FlightTime, Move).Eased(Ease.InOutSine).Of(this).WhenCompleted(() =>
        {
            m_Hit.PlayCopy(goal);
            landing.PlayOneShotIfAny();
            Picture.Enabled = false;
            // Its trail fades first.
            SceneObject.Destroy(1);
        });

        void Move(float way)
        {
            Transform.Position = CTweenBezier4.CalculateBezierPoint(way, start, ahead, astray, goal);
            var heading = CTweenBezier4.CalculateBezierPoint(Math.Min(way + 0.01f, 1), start, ahead, astray, goal) - Transform.Position;
            if (m_Turns && way < 1)
                Transform.LocalAngles = new(0, 0, float.RadiansToDegrees(MathF.Atan2(heading.Y, heading.X)) + 270);
        }
    }

    /// <summary>Keeps the board still until projectiles that start in so many seconds have landed, and then bangs their cells.</summary>
    public static Tween Bang(List<ImagineCell> targets, RealTable table, float start)
    {
        table.BlockTable(start + BusyTime);
        // Nobody's move: a starter that says nothing keeps the rules from taking it for a cascade.
        var nobody = new CollapseStarter(default, 0, null, 0);
        return Tween.After(start + BusyTime - 0.05f, Strike).Of(table);

        void Strike()
        {
            var hits = table.imagine.PerformAction(InteractionType.Bang, targets.ConvertAll(cell => cell.coordinates));
            table.Strike(hits, [nobody], []);
        }
    }
}
