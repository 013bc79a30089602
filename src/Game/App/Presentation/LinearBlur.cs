using System;
using System.Numerics;

namespace Game.App;

/// <summary>A box blur, repeated. Colours are red, green, blue and alpha from 0 to 1, row by row.</summary>
public sealed class LinearBlur(Vector4[] source, int _width, int _height, int _radius, int _iterations) : IDisposable
{
    Vector4[] _source = [.. source], _blurred = [.. source];

    public void Execute()
    {
        for (var i = 0; i < _iterations; i++)
        {
            Pass(1, 0);
            Pass(0, 1);
        }
    }

    /// <summary>Beyond an edge the edge goes on.</summary>
    public Vector4 GetValueSafe(Vector4[] array, int x, int y) => array[To1dIndex(Math.Clamp(x, 0, _width - 1), Math.Clamp(y, 0, _height - 1))];

    public int To1dIndex(int x, int y) => x + y * _width;

    /// <summary>Four bytes to a pixel.</summary>
    public byte[] GetResultsAndClose()
    {
        var bytes = new byte[_blurred.Length * 4];
        for (var i = 0; i < bytes.Length; i++)
            bytes[i] = (byte)Math.Clamp(_blurred[i / 4][i % 4] * 255 + 0.001f, 0, 255);
        Dispose();
        return bytes;
    }

    public void Dispose() => (_source, _blurred) = (null, null);

    /// <summary>Slides the box along every row, or every column.</summary>
    void Pass(int dx, int dy)
    {
        (_source, _blurred) = (_blurred, _source);
        var (lines, length) = dx == 1 ? (_height, _width) : (_width, _height);
        for (var line = 0; line < lines; line++)
        {
            Vector4 At(int step) => GetValueSafe(_source, step * dx + line * dy, step * dy + line * dx);
            var sum = Vector4.Zero;
            for (var step = -_radius; step <= _radius; step++)
                sum += At(step);
            for (var step = 0; step < length; step++)
            {
                _blurred[To1dIndex(step * dx + line * dy, step * dy + line * dx)] = sum / (2 * _radius + 1);
                sum += At(step + _radius + 1) - At(step - _radius);
            }
        }
    }
}
