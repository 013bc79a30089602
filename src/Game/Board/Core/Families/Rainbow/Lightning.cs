using System;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>A bolt that flickers between two places until it is broken.</summary>
public sealed class Lightning : Component
{
    /// <summary>Tells where an end is now.</summary>
    public delegate Vector3 ThunderAnchor();

    [Stored] Line m_LineRenderer;

    /// <summary>A broader light around the bolt; may be missing.</summary>
    public Line m_Glow;

    // What is shown at the ends; may be missing.
    public SceneObject m_Anchor0;
    public SceneObject m_Anchor1;

    /// <summary>Points of the bolt, both ends included.</summary>
    public int m_Quality = 10;

    /// <summary>How far the points between stray at most, in units.</summary>
    public float m_Distortion = 2;

    /// <summary>Seconds from one shape to the next.</summary>
    public float m_UpdateRate = 0.1f;

    /// <summary>Begins by itself, between the two objects.</summary>
    public bool m_PlayOnAwake;

    ThunderAnchor m_TunderAnchor0, m_TunderAnchor1;

    /// <summary>Ends that stay where they are, and the anchors that tell them.</summary>
    Vector3 fixedEnd0, fixedEnd1;
    ThunderAnchor atFixedEnd0, atFixedEnd1;

    double nextShapeAt;

    public bool ThunderIsPlaying { get; set; }

    public Line Line
    {
        get
        {
            if (m_LineRenderer != null)
                return m_LineRenderer;
            m_LineRenderer = Get<Line>();
            m_LineRenderer.IsInWorld = true;
            return m_LineRenderer;
        }
    }

    public SceneObject Anchor0 => m_Anchor0;
    public SceneObject Anchor1 => m_Anchor1;

    public float Distortion => World.Random.Range(-m_Distortion, m_Distortion);

    protected override void OnCreated()
    {
        if (!m_PlayOnAwake)
            return;
        SetAnchors(() => m_Anchor0.Transform.Position, () => m_Anchor1.Transform.Position);
        DoStaticThunder();
    }

    public void SetAnchors(ThunderAnchor a0, ThunderAnchor a1)
    {
        (m_TunderAnchor0, m_TunderAnchor1) = (a0, a1);
        if (m_Anchor0 != null)
            m_Anchor0.Transform.Position = a0();
        if (m_Anchor1 != null)
            m_Anchor1.Transform.Position = a1();
    }

    public void DoStaticThunder() => PlayThunder();

    public void DoStaticThunder(ThunderAnchor a0, ThunderAnchor a1)
    {
        SetAnchors(a0, a1);
        DoStaticThunder();
    }

    /// <summary>The ends stay where they are.</summary>
    public void DoStaticThunder(Vector3 a0, Vector3 a1)
    {
        (fixedEnd0, fixedEnd1) = (a0, a1);
        DoStaticThunder(atFixedEnd0 ??= () => fixedEnd0, atFixedEnd1 ??= () => fixedEnd1);
    }

    /// <summary>The ends stay on two objects, wherever these go.</summary>
    public void DoStaticThunder(SceneObject a0, SceneObject a1)
    {
        m_Anchor0.SetParent(a0);
        m_Anchor1.SetParent(a1);
        DoStaticThunder(() => a0.Transform.Position, () => a1.Transform.Position);
    }

    public void BreakStaticThunder()
    {
        ThunderIsPlaying = false;
        SceneObject.Destroy(0.1f);
    }

    /// <summary>Begins to flicker; a bolt that does so already goes on as it is.</summary>
    public void PlayThunder()
    {
        if (ThunderIsPlaying)
            return;
        ThunderIsPlaying = true;
        Flicker();
    }

    protected override void OnFrame()
    {
        if (ThunderIsPlaying && World.Time.Now >= nextShapeAt)
            Flicker();
    }

    void Flicker()
    {
        nextShapeAt = World.Time.Now + m_UpdateRate;
        Guard.Run(this, static lightning => lightning.ApplyRandomPointsToLine());
    }

    public void ApplyRandomPointsToLine()
    {
        Span<Vector3> points = stackalloc Vector3[m_Quality];
        GetRandomPoints(m_TunderAnchor0(), m_TunderAnchor1(), points);
        Line.SetPoints(points);
        if (m_Glow != null)
            m_Glow.SetPoints(points);
    }

    /// <summary>Fills in points from one end to the other; those between stray to the sides.</summary>
    public void GetRandomPoints(Vector3 a0, Vector3 a1, Span<Vector3> points)
    {
        var way = a1 - a0;
        var side = Vector3.Cross(-Vector3.UnitZ, way).Heading();
        points[0] = a0;
        for (var i = 1; i < points.Length - 1; i++)
            points[i] = a0 + way * i / (points.Length - 1) + side * Distortion;
        points[^1] = a1;
    }
}

/// <summary>Passes the camera's whole picture through a material.</summary>
public sealed class LightEffect : CameraEffect
{
    public Material material;

    protected override Material Through => material;
}
