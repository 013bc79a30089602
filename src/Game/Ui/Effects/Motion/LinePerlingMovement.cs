using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>A flickering flame, drawn as a line.</summary>
public class LinePerlingMovement : Component
{
    /// <summary>Of the noise itself, before that of its layers.</summary>
    const float BaseFrequency = 20;

    public Line m_Line;
    public float m_Speed = -1.5f;

    /// <summary>How many points the line has.</summary>
    public int m_Quality = 10;

    /// <summary>How far the noise moves on from point to point.</summary>
    public Vector2 m_Offset = Vector2.One;

    /// <summary>How much it sways, from its foot to its tip.</summary>
    public Curve m_Curve = Curve.Line(0, 1);
    public float m_Timer;
    public float m_FireHight = 100;
    public float m_PowerMult = 1;
    public NoiseType noiseType;
    public int m_Seed;
    public int octaves = 5;
    public float frequency = 0.2f;
    public float m_LineWidth = 0.16f;
    public float m_FireValue = 1;

    FractalNoise m_Fractal;

    public float GetFireValue() => m_FireValue;

    /// <summary>How strongly it burns, 0 to 1.</summary>
    [Operation]
    public void SetFireValue(float value)
    {
        m_FireValue = float.Clamp(value, 0, 1);
        m_Line.Width = m_FireValue * m_LineWidth;
    }

    public void GenerateRandomSeed() => m_Seed = World.Random.Range(0, int.MaxValue);

    public void ResetProcedurialNoize() => m_Fractal = new(noiseType, m_Seed, octaves, frequency * BaseFrequency);

    public void ProcedurialNoize() => Burn(isPlain: false);

    /// <summary>The same with the engine's plain noise.</summary>
    public void PerlingFlame() => Burn(isPlain: true);

    protected override void OnStarted()
    {
        m_Timer += World.Random.Range(0, 100f);
        ResetProcedurialNoize();
    }

    protected override void OnFrame() => ProcedurialNoize();

    void Burn(bool isPlain)
    {
        m_Line.Count = m_Quality;
        for (var i = 0; i < m_Quality; i++)
        {
            var point = new Vector2(m_Timer) + m_Offset * i;
            var sway = isPlain ? Noise.At(point.X, point.Y) - 0.5f : m_Fractal.At(point) * m_FireValue * m_PowerMult;
            m_Line[i] = new(sway * m_Curve.At((float)i / m_Quality), m_FireValue * m_FireHight * (i + 1) / m_Quality, 0);
        }
        m_Timer += World.Time.Delta * m_Speed;
    }
}

/// <summary>Lets its object wander between 0 and 1 on the world's x axis.</summary>
public class PerlinNoiseMovement : Component
{
    public Vector2 m_Speed = Vector2.One, m_Offset, m_Value;

    float _timer;

    protected override void OnFrame()
    {
        m_Value = _timer * m_Speed + m_Offset;
        Transform.Position = new(Noise.At(m_Value.X, m_Value.Y), 0, 0);
        _timer += World.Time.Delta;
    }
}
