/*
 * Turns a loaded picture into brush strengths from 0 to 1. InitilizeWithOptions sets the size at
 * once and starts the load; the strengths follow in a callback, by way of Resize and GetValue.
 * Options keeps the resized texture, and the brush has it destroyed when it is disposed.
 */
using System;
using System.Runtime.InteropServices;
using Engine;
using OvellPlugins.ContentManagement;

namespace OvellPlugins.Drawing;

/// <summary>Has the shape of a picture: it paints where that is dark and opaque.</summary>
public class TextureBrush(IBrushOptions options) : Brush<TextureBrush.Options>(options)
{
    [Stored]
    public class Options : IBrushOptions
    {
        public IContentLoader m_TextureLoader;
        public int m_Width, m_Height;

        Texture _texture2D;

        public int Width => m_Width;
        public int Height => m_Height;

        /// <summary>Each new pixel is the old one that lies in its middle.</summary>
        public static Texture Resize(Texture texture, int width, int height)
        {
            var (old, pixels) = (PixelsOf(texture), new Color32[width * height]);
            // Adding 0.5 picks the middle: going from 4 columns to 2, the new columns 0 and 1 take
            // the old columns 1 and 3.
            for (var i = 0; i < pixels.Length; i++)
                pixels[i] = old[(int)((i / width + 0.5f) * texture.Height / height) * texture.Width + (int)((i % width + 0.5f) * texture.Width / width)];
            return new(texture.Name, width, height, MemoryMarshal.AsBytes(pixels.AsSpan()));
        }

        /// <summary>Calls back with the picture in the brush's size, or with nothing.</summary>
        public void LoadTexture(Action<Texture> onLoad) => m_TextureLoader.LoadAsync((content, _) =>
        {
            if (content is not Texture texture)
            {
                onLoad?.Invoke(null);
                return;
            }
            _texture2D = Resize(texture, m_Width, m_Height);
            onLoad?.Invoke(_texture2D);
            // Resize has copied the pixels by now, so the loaded picture is no longer needed.
            m_TextureLoader.Unload(content);
        });

        public void UnloadTexture()
        {
            _texture2D.IfAlive()?.DestroyNow();
            _texture2D = null;
        }
    }

    Options _options;

    /// <summary>
    /// Opaque black gives 1, while white or full transparency gives 0. The 765 is three channels of
    /// 255, so opaque pure red gives 2/3.
    /// </summary>
    public static float GetValue(Color32 color) => color.A / 255f * (1 - (color.R + color.G + color.B) / 765f);

    protected override void InitilizeWithOptions(Options options)
    {
        _options = options;
        Width = options.Width;
        Height = options.Height;
        // The load can end after the brush is disposed, and _colors must stay null then. Painer
        // makes no stamps with a brush whose GetColors returns null.
        options.LoadTexture(texture => _colors = texture is null || IsDisposed ? null : Array.ConvertAll(PixelsOf(texture), GetValue));
    }

    protected override void OnDispose()
    {
        _colors = null;
        _options?.UnloadTexture();
    }

    static Color32[] PixelsOf(Texture texture) => MemoryMarshal.Cast<byte, Color32>(texture.ReadPixels()).ToArray();
}
