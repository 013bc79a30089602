/*
 * Holds two kinds of building blocks for showing and hiding UI: settings that put a starting value
 * in place at once through Load, and animations that GetTween returns as tweens for the caller to
 * play. Both act on m_ParamUI, which SetParamDefult can supply. Load the starting position before
 * asking for the tween of a wave or Bezier flight, since these take their start from the rectangle
 * when they are built.
 */
using System;
using System.Numerics;
using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Ui;

public interface IShowHiddenDefaultParam
{
    void Load();
}

public interface IShowHiddenAnimation
{
    CTween GetTween();
}

/// <summary>Something that a <see cref="ShowHiddenUI"/> does to its rectangle or its group.</summary>
[Stored]
public abstract class ParamSHA<T> where T : Component
{
    public T m_ParamUI;

    public virtual void SetParamDefult(T value) => m_ParamUI = value;
}

public class AlphaDeafultSH : ParamSHA<CanvasGroup>, IShowHiddenDefaultParam
{
    public float m_Alpha;

    public void Load() => m_ParamUI.IfAlive()?.Alpha = m_Alpha;
}

public class ScaleDeafultSH : ParamSHA<Rectangle>, IShowHiddenDefaultParam
{
    public Vector3 m_Scale;

    public void Load()
    {
        if (m_ParamUI == null)
            EngineLog.Error("There is no rectangle to give its starting scale");
        else
            m_ParamUI.LocalScale = m_Scale;
    }
}

public class PositionDeafultSH : ParamSHA<Rectangle>, IShowHiddenDefaultParam
{
    public Transform m_StartTransformPosition;

    /// <summary>
    /// If the rectangle is gone, nothing is assigned and m_StartTransformPosition isn't read
    /// either.
    /// </summary>
    public void Load() => m_ParamUI.IfAlive()?.Position = m_StartTransformPosition.Position;
}

public abstract class AnimationSHA<T> : ParamSHA<T>, IShowHiddenAnimation where T : Component
{
    public CTweenEase m_Ease;
    public float m_Duration;

    /// <summary>Without a target it ends at once.</summary>
    public CTween GetTween() => m_ParamUI == null ? CTween.Queue() : Animate();

    /// <summary>
    /// GetTween calls this only when m_ParamUI is there, so overrides use it without a check.
    /// </summary>
    protected abstract CTween Animate();
}

/// <summary>The group stops the pointer only while it is fully there.</summary>
public class AlphaSH : AnimationSHA<CanvasGroup>
{
    public float m_To;

    /// <summary>
    /// The pointer is blocked only at an alpha of exactly 1, so a fade to 0.8 ends with the group
    /// letting it through, and a fade-out releases it as soon as the alpha drops.
    /// </summary>
    protected override CTween Animate() =>
        CTween.Do(() => m_ParamUI.Alpha, alpha => (m_ParamUI.Alpha, m_ParamUI.BlocksPointer) = (alpha, alpha == 1), m_To, m_Duration).SetEase(m_Ease);
}

public class ScaleSH : AnimationSHA<Rectangle>
{
    public Vector3 m_ToScale = Vector3.One;
    public bool m_UpdateLayout;

    protected override CTween Animate() =>
        m_ParamUI.DOScale(m_ToScale, m_Duration).SetEase(m_Ease).AddListenerOnStart(m_UpdateLayout ? () => Layouts.Rebuild(m_ParamUI) : null);
}

public class FlightSH : AnimationSHA<Rectangle>
{
    public Rectangle m_FlightTarget;

    /// <summary>
    /// The target's position is read once, when the tween is built; the wave and Bezier flights
    /// read it at each step and so follow a target that moves.
    /// </summary>
    protected override CTween Animate() => m_ParamUI.DOMove(m_FlightTarget.Position, m_Duration).SetEase(m_Ease);
}

/// <summary>Flies on a wave that is widest half-way.</summary>
public class FlightSinSH : AnimationSHA<Rectangle>
{
    public Rectangle m_FlightTarget;
    public float m_Amplitude = 1;
    public float m_Frequency = 1;

    /// <summary>
    /// The swing goes at right angles to the way, in the XY plane. Its factor 2 * min(t, 1 - t) is
    /// 0 at both ends and 1 half-way, so the path meets both points whatever the frequency, which
    /// is the angle in radians covered by the whole flight. With a heading of (1, 0, 0), amplitude
    /// 2, frequency 1 and t = 0.5, the point lies sin(0.5) * 2 * 1, or about 0.96, above the
    /// straight line.
    /// </summary>
    public static Vector3 WaveLerp(Vector3 startPoint, Vector3 endPoint, float time, float amplitude, float frequency)
    {
        var t = System.Math.Clamp(time, 0, 1);
        var way = (endPoint - startPoint).Heading();
        var aside = MathF.Sin(t * frequency) * amplitude * 2 * MathF.Min(t, 1 - t);
        return Vector3.Lerp(startPoint, endPoint, t) + aside * new Vector3(-way.Y, way.X, 0);
    }

    protected override CTween Animate()
    {
        var start = m_ParamUI.Position;
        return CTween.DoValue(m_Duration, t => m_ParamUI.Position = WaveLerp(start, m_FlightTarget.Position, t, m_Amplitude, m_Frequency)).SetEase(m_Ease);
    }
}

public class FlightBezierSH : AnimationSHA<Rectangle>
{
    public Rectangle m_FlightTarget;

    /// <summary>How high it is thrown, in units.</summary>
    public float control_pointCorrect0 = 5;
    public float control_pointCorrect1 = 0.4f;

    /// <summary>The two control points of a throw, which goes up and a bit astray.</summary>
    internal static (Vector3, Vector3) Controls(Vector3 start, Vector3 target, float height, float pull) =>
        (start + new Vector3(World.Current.Random.OnUnitCircle + new Vector2(0, height), 0), (target - start) * pull);

    protected override CTween Animate()
    {
        // The start and the control points are fixed here, and the random part of the throw is
        // drawn once per tween. With a height of 5, the first control point lies 4 to 6 units
        // above the start.
        var start = m_ParamUI.Position;
        var (first, second) = Controls(start, m_FlightTarget.Position, control_pointCorrect0, control_pointCorrect1);
        return CTween.DoValue(m_Duration, t => m_ParamUI.Position = CTweenBezier4.CalculateBezierPoint(t, start, first, second, m_FlightTarget.Position))
            .SetEase(m_Ease);
    }
}
