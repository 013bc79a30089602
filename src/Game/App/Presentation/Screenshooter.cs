using System.Collections;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;

namespace Game.App;

/// <summary>Takes a small, blurred picture of its scene, as a background for another.</summary>
public sealed class Screenshooter : Component
{
    /// <summary>Switched off but for the shot, for which it looks as the scene's camera does.</summary>
    public Camera m_TargetCamera;
    public int m_Radius = 2;
    public int m_Iterations = 2;

    /// <summary>The size of the shot against that of the window.</summary>
    public float m_Quality = 0.7f;
    public ObjectEvent m_OnScreenReady = new();

    [NotStored] public Texture blurredTexture;

    [Operation] public void TakeHiResShot() => StartRoutine(Shoot());

    IEnumerator Shoot()
    {
        var size = Vector2.Max(Vector2.Round(World.ScreenSize * m_Quality), Vector2.One);
        var width = (int)size.X;
        var height = (int)size.Y;
        var name = $"{SceneObject.Scene.Name.ToLowerInvariant()}-screen";
        m_TargetCamera.Size = World.Camera.Size;
        m_TargetCamera.Transform.Position = World.Camera.Transform.Position;
        var shot = m_TargetCamera.Target = new Texture(name, width, height);
        m_TargetCamera.Enabled = true;
        yield return null;
        m_TargetCamera.Enabled = false;
        var pixels = shot.ReadPixels();
        shot.DestroyNow();
        // Nothing is drawn while the window can't be seen.
        if (pixels[3] == 0)
            yield break;

        var blurring = World.Beside(() => Blurred(pixels, width, height));
        yield return blurring;
        blurredTexture = new Texture(name, width, height, blurring.Result);
        m_OnScreenReady.Raise(blurredTexture);
    }

    byte[] Blurred(byte[] pixels, int width, int height)
    {
        var colors = pixels.Chunk(4).Select(pixel => new Vector4(pixel[0], pixel[1], pixel[2], 255) / 255);
        using var blur = new LinearBlur([.. colors], width, height, m_Radius, m_Iterations);
        blur.Execute();
        return blur.GetResultsAndClose();
    }
}
