using Engine;

namespace OvellPlugins.Drawing;

/// <summary>A part of the canvas that has changed. Its points are columns and rows, from the lower left.</summary>
/// <param name="Field">All pixels of the canvas.</param>
/// <param name="Colors">Those of the part, in rows from the bottom.</param>
/// <param name="Position">Its lower left pixel.</param>
/// <param name="Size">Its width and height.</param>
public readonly record struct PixelBlockInfo(Color32[] Field, Color32[] Colors, Point Position, Point Size);

/// <summary>One stamp of a brush, whose lower left corner lies on a point of the canvas.</summary>
public class MixColorJob(Color32[] source, Color32 target, Rect rect, Point point, IBrush brush)
{
    readonly Color32[] _source = source;
    readonly Color32 _target = target;
    readonly float[] _brushValues = brush.GetColors();
    readonly Rect _rect = rect;
    readonly Point _point = point, _brushSize = new(brush.Width, brush.Height);
    Point _position, _size;
    Color32[] _result = [];

    /// <summary>Takes any thread.</summary>
    public void Run()
    {
        var (width, height) = ((int)_rect.Width, (int)_rect.Height);
        var from = new Point(int.Max(_point.x, 0), int.Max(_point.y, 0));
        var size = new Point(int.Min(_point.x + _brushSize.x, width), int.Min(_point.y + _brushSize.y, height)) - from;
        if (size.x < 1 || size.y < 1)
            return;

        _position = from;
        _size = size;
        _result = new Color32[size.x * size.y];
        for (var i = 0; i < _result.Length; i++)
        {
            var (x, y) = (from.x + i % size.x, from.y + i / size.x);
            var strength = _brushValues[(y - _point.y) * _brushSize.x + x - _point.x] * _target.A / 255;
            _result[i] = _source[y * width + x] = Color32.Lerp(_source[y * width + x], _target, strength);
        }
    }

    public PixelBlockInfo GetResultsAndClose() => new(_source, _result, _position, _size);
}
