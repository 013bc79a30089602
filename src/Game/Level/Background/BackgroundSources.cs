/*
 * Offers a level background from a stored screenshot or from a catalogue. GameBackgroundController
 * waits for GetSprite, moves on when it gives null, and asks GetColor only for the picture it
 * takes.
 */
using System;
using System.Threading.Tasks;
using Engine;
using Game.App;

namespace GameCore;

/// <summary>The picture that was taken of the home when the player left it.</summary>
[Stored]
public sealed class ObjectStorageBackgroundSource : IBackgroundSource
{
    public EngineObjectStorage m_Storage;
    public string m_ScreenshotKey = "meta-screen";
    public Color m_BackGroundColor = Color.White;

    /// <summary>
    /// The task is complete at once; the sprite covers the whole texture.
    /// </summary>
    public Task<Sprite> GetSprite() => Task.FromResult(m_Storage.TryGetObject(m_ScreenshotKey, out Texture picture) != null
        ? new Sprite(m_ScreenshotKey, picture, new Rect(0, 0, picture.Width, picture.Height))
        : null);

    public Color GetColor() => m_BackGroundColor;
}

/// <summary>A picture that a catalogue knows.</summary>
[Stored]
public sealed class AddressableBackgroundSource : IBackgroundSource, IDisposable
{
    public ContentReference m_BackgroundLoader = new();

    public Task<Sprite> GetSprite()
    {
        var picture = new TaskCompletionSource<Sprite>();
        // A result that is no Sprite becomes null, which counts as having none.
        m_BackgroundLoader.Load<Sprite>().WhenDone(load => picture.SetResult(load.Result as Sprite));
        return picture.Task;
    }

    public Color GetColor() => Color.White;

    /// <summary>
    /// Runs when the controller is destroyed.
    /// </summary>
    public void Dispose() => m_BackgroundLoader.Release();
}
