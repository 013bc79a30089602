using System;
using System.Numerics;
using Engine;
using OvellPlugins.Patterns.Factory;

namespace OvellPlugins.Drawing;

public interface IBrushOptions : IFactoryArgs;

public interface IBrush : IDisposable
{
    int Width { get; }
    int Height { get; }

    /// <summary>How strongly each of its pixels paints, 0 to 1, in rows from the bottom. Nothing while it isn't ready.</summary>
    float[] GetColors();
}

/// <summary>Makes the brush that belongs to a kind of options.</summary>
public class BrushFactory : GenericFactory<IBrush, IBrushOptions>;

public abstract class Brush<T> : IBrush where T : IBrushOptions
{
    protected float[] _colors;

    bool _disposed;

    /// <summary>Stays empty with options of another kind.</summary>
    protected Brush(IBrushOptions options)
    {
        if (options is T own)
            InitilizeWithOptions(own);
    }

    public virtual int Width { get; protected set; }
    public virtual int Height { get; protected set; }

    protected bool IsDisposed => _disposed;

    public float[] GetColors() => _colors;

    public void Dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        OnDispose();
    }

    protected abstract void InitilizeWithOptions(T options);
    protected abstract void OnDispose();
}

/// <summary>Round and soft.</summary>
public class CircleBrush(IBrushOptions options) : Brush<CircleBrush.Options>(options)
{
    [Stored]
    public class Options : IBrushOptions
    {
        public int m_Radius;

        public int Radius => m_Radius;
    }

    protected override void InitilizeWithOptions(Options options)
    {
        Width = Height = 2 * options.Radius;
        _colors = new float[Width * Height];
        for (var i = 0; i < _colors.Length; i++)
            _colors[i] = float.Clamp(1 - Vector2.Distance(new(i % Width, i / Width), new(options.Radius)) / options.Radius, 0, 1);
    }

    protected override void OnDispose() => _colors = null;
}
