using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.InteropServices;
using Engine;

namespace OvellPlugins.Drawing;

/// <summary>A whole canvas in one: it paints strokes into a texture that the raw image of its object shows, a pixel to a unit.</summary>
public class TextureDrawer : PainterInputManager
{
    public IColorHandler m_Fill, m_Back;
    public List<IBrushOptions> m_Brushes = [];
    public int m_CurrentBrushIndex;
    public int m_WorksToHandleAtFrame = 5;

    /// <summary>The most stamps in a batch.</summary>
    public int m_WorkersCount = 5;

    Texture _texture;
    IBrush _brush;
    Painer _painer;

    /// <summary>There from its start on.</summary>
    public IPainer Painter => _painer;

    protected override void OnStarted()
    {
        Get<RawImage>().Texture = _texture = new(Name, (int)Rectangle.Width, (int)Rectangle.Height);
        _painer = new(m_WorkersCount, Rectangle.LocalRect);
        _painer.AssigneBackColor(m_Back);
        _painer.AssigneFillColor(m_Fill);
        _brush = new BrushFactory().Create(m_Brushes[m_CurrentBrushIndex]);
        _painer.AssigneBrush(_brush);
        _painer.OnUpdateCanvas += field => WriteRows(field, 0, _texture.Height);
        _painer.OnWritePixelsOnTexture += WriteBlocks;
        _painer.ClearCanvas();
        OnPointerDrag += _painer.UnitePixelsAtPoint;
    }

    protected override void OnDestroyed()
    {
        _brush?.Dispose();
        _texture?.DestroyNow();
    }

    // Each write costs as much as the whole texture, so a batch makes one.
    void WriteBlocks(PixelBlockInfo[] blocks)
    {
        if (Array.FindAll(blocks, block => block.Colors.Length > 0) is [var first, ..] painted)
            WriteRows(first.Field, painted.Min(block => block.Position.y), painted.Max(block => block.Position.y + block.Size.y));
    }

    void WriteRows(Color32[] field, int from, int to)
    {
        if (_texture != null)
            _texture.WritePixels(0, from, _texture.Width, to - from, MemoryMarshal.AsBytes(field.AsSpan(from * _texture.Width)));
    }
}
