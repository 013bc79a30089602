/*
 * Clones a handful of crystals at m_FirePosition and flies them along Bezier curves to the
 * counter. GetFrame finds the counter by its path if none is held, then groups one Flight per
 * crystal, each starting a little later. Flight makes its clone as soon as it is called, not when
 * its tween plays. The flights share the bounce field, so a landing replaces the bounce that the
 * previous one started.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;
using Game.Ui;
using RarozUzod;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Story;

/// <summary>Flies a handful of crystals to a counter, which bounces as each lands.</summary>
public class AddCrystalsFrame : TargetedFrame
{
    const int Crystals = 5;
    const float SecondsBetween = 0.15f;

    public Vector2 m_FirePosition;
    public string m_TargetPath = "";
    public SceneObject m_SpawnSample;
    public Curve m_ScaleCurve = Curve.Line(1, 1);
    public float m_Duration = 1;
    public SceneEvent m_OnFirstCristalGet = new();

    Rectangle target;
    Guid bounce;

    /// <summary>
    /// A new path drops the counter already found, so that the next GetFrame looks it up again.
    /// </summary>
    public override string TargetPath { get => m_TargetPath; protected set => (target, m_TargetPath) = (null, value); }

    /// <summary>
    /// An object whose transform isn't a Rectangle is ignored, and the counter held so far stays.
    /// </summary>
    public override void SetTarget(SceneObject target) => this.target = target.Transform as Rectangle ?? this.target;

    public override CTween GetFrame()
    {
        if (target == null && m_TargetPath != "")
            target = SceneHierarchyController.ReturnSceneObjectByPath<Rectangle>(m_TargetPath);
        // The delays run 0, 0.15, 0.3, 0.45 and 0.6 seconds; with a duration of 1 the last crystal
        // lands after about 1.6.
        return target == null ? CTween.Empty : CTween.Group(Enumerable.Range(0, Crystals).Select(number => Flight(number).SetDelay(number * SecondsBetween)));
    }

    public override string GetName() => "Spawn Crystal";
    public override string FindFault() => m_SpawnSample == null ? "it has no crystal" : null;

    CTween Flight(int number)
    {
        var start = new Vector3(m_FirePosition, 0);
        var crystal = m_SpawnSample.Clone(start, Quaternion.Identity).Transform;
        var picture = crystal.SceneObject.Find<Renderer>().Transform;
        // A point 4 units from the start in a random direction, which gives each crystal its own
        // arc.
        var thrown = start + new Vector3(4 * World.Random.OnUnitCircle, 0);
        var homing = 0.4f * (Goal() - start);
        // Goal is read anew at each step, so the flight still ends on a counter that moves
        // meanwhile.
        void Fly(float way) => crystal.Position = CTweenBezier4.CalculateBezierPoint(way, start, thrown, homing, Goal());
        // Set at once, because a delayed crystal already exists before its scale tween begins.
        crystal.SetScale(m_ScaleCurve.At(0));
        return CTween.Group(
                CTween.DoValue(m_Duration, Fly).SetEase(CTweenEase.EaseInOutSine),
                CTween.DoValue(m_Duration, way => crystal.SetScale(m_ScaleCurve.At(way))),
                CTween.Do(0, 720, m_Duration, angle => crystal.LocalAngles = new(0, angle, 0)),
                CTween.Do(-115, -180, m_Duration, angle => picture.LocalAngles = new(angle, 0, 0)).SetEase(CTweenEase.EaseInCirc))
            .AddListenerOnComplete(() =>
            {
                crystal.SceneObject.Destroy();
                // The counter drops to 0.8 of its scale and springs back to the full one within
                // 0.2 seconds.
                Tweening.Replace(ref bounce, () => target.DOScale(target.LocalScale * 0.8f, target.LocalScale, 0.2f).SetEase(CTweenEase.EaseOutBack));
                // Crystal 0 has no delay and so lands first; testing for it raises the event once
                // per play.
                if (number == 0)
                    m_OnFirstCristalGet.Raise();
            });
    }

    Vector3 Goal() => target.Position with { Z = 0 };
}
