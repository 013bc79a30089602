using System;
using Engine;

namespace Game.Ui;

/// <summary>Winds the particles of its object along a wave, whose phase moves on with every frame.</summary>
public abstract class WaveParticles : Component
{
    /// <summary>Keys in half a wave.</summary>
    public int quality = 10;

    /// <summary>How strong the wave is over a particle's life.</summary>
    public Curve attenuationCurve = Curve.Line(1, 1);

    /// <summary>The phase in radians, and what each frame adds to it.</summary>
    public float bias = MathF.PI, permanentBias = 0.01f;

    protected readonly Curve sinCurve = new(), cosCurve = new();

    public CurveKey[] vecsSin => sinCurve.Keys;
    public CurveKey[] vecsCos => cosCurve.Keys;

    public float Attenuation(int i, int max) => attenuationCurve.At((float)i / max);

    protected abstract void Drive(Particles system, ParticleDrift drift);

    protected override void OnFrame()
    {
        var system = Get<Particles>();
        Drive(system, system.Drift ??= new());
        bias = bias < MathF.Tau ? bias + permanentBias : 0;
    }

    /// <param name="halfWaves">How many there are.</param>
    /// <param name="length">The time that one of them takes.</param>
    /// <param name="amplitude">π times the highest value.</param>
    protected void MakeKeys(int halfWaves, float length, float amplitude)
    {
        var count = halfWaves * quality;
        if (sinCurve.Keys.Length != count + 1)
            (sinCurve.Keys, cosCurve.Keys) = (new CurveKey[count + 1], new CurveKey[count + 1]);
        for (var i = 0; i <= count; i++)
        {
            // The last key holds the phase of the one before it.
            var (sin, cos) = MathF.SinCos(count == 0 ? 0 : int.Min(i, count - 1) * MathF.PI / quality + bias);
            var time = count == 0 ? 0 : length * i / quality;
            var height = amplitude / MathF.PI * Attenuation(i, count + 1);
            sinCurve.Keys[i] = new(time, sin * height);
            cosCurve.Keys[i] = new(time, cos * height);
        }
    }
}

/// <summary>Winds them about the vertical.</summary>
public class SinCosParticles : WaveParticles
{
    /// <summary>Half waves.</summary>
    public int waveCount = 1;

    /// <summary>The waves together last just a particle's life.</summary>
    public bool normalize;
    public float waveAmplitude = MathF.PI, waveLenght = MathF.PI;

    protected override void Drive(Particles system, ParticleDrift drift)
    {
        MakeKeys(waveCount, normalize ? 1f / waveCount : waveLenght, normalize ? 1 : waveAmplitude);
        (drift.X, drift.Z) = (new(waveAmplitude, sinCurve), new(waveAmplitude, cosCurve));
    }
}

/// <summary>Sends them along an axis, and round it so many times in their life.</summary>
public class SinCosParticles0 : WaveParticles
{
    public enum Dircetion { Upward = 0, Rightward = 1, Forward = 2 }

    public int _cilesCount = 1;
    public float _waveAmplitude = MathF.PI;
    public Curve speedCurve = Curve.Line(1, 1);
    public float speedMultiplyer;
    public Dircetion axis = Dircetion.Forward;

    /// <summary>True for the axes of the world, false for those of the object.</summary>
    public bool simulationSpace;

    public int cilesCount => 2 * _cilesCount;
    public float waveAmplitude => _waveAmplitude * cilesCount / Get<Particles>().Life.Max;
    public Curve sinAnimCurve => sinCurve;
    public Curve cosAnimCurve => cosCurve;

    protected override void Drive(Particles system, ParticleDrift drift)
    {
        MakeKeys(cilesCount, 1f / cilesCount, 1);
        var sinParticleCurve = new ScaledCurve(waveAmplitude, sinCurve);
        var cosParticleCurve = new ScaledCurve(waveAmplitude, cosCurve);
        var particleSpeed = new ScaledCurve(speedMultiplyer, speedCurve);
        drift.InWorld = simulationSpace;
        (drift.X, drift.Y, drift.Z) = axis switch
        {
            Dircetion.Upward => (sinParticleCurve, particleSpeed, cosParticleCurve),
            Dircetion.Rightward => (particleSpeed, sinParticleCurve, cosParticleCurve),
            _ => (sinParticleCurve, cosParticleCurve, particleSpeed),
        };
    }
}
