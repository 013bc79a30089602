using System;
using System.Numerics;
using Engine;

#if PLUGINS
namespace OvellPlugins.Tweens.Extentions;

public static partial class CTweenExtentions
#else
namespace RorirIzido.Extentions;

public static partial class CTweenExtensions
#endif
{
    public static CTween<Vector3> DOScale(this Transform t, Vector3 from, Vector3 to, float duration) =>
        CTween.Do(from, to, duration, v => t.LocalScale = v).Of(t);

    /// <summary>Turns in the world by its angles in degrees, each from number to number.</summary>
    public static CTween<Vector3> DORotate(this Transform t, Vector3 value, float duration) =>
        CTween.Do(() => t.WorldAngles, v => t.Rotation = Angles.ToRotation(v), value, duration).Of(t);

    /// <inheritdoc cref="DORotate(Transform, Vector3, float)"/>
    public static CTween<Vector3> DORotate(this Transform t, Vector3 from, Vector3 to, float duration) =>
        CTween.Do(from, to, duration, v => t.Rotation = Angles.ToRotation(v)).Of(t);

    /// <summary>Turns about z alone, from number to number: from 350 to 10 the long way.</summary>
    public static CTween<float> DORotateZ(this Transform t, float value, float duration) =>
        t.DORotateZ(t.WorldAngles.Z, value, duration);

    /// <inheritdoc cref="DORotateZ(Transform, float, float)"/>
    public static CTween<float> DORotateZ(this Transform t, float from, float to, float duration) =>
        CTween.Do(from, to, duration, v => t.Rotation = Angles.ToRotation(t.WorldAngles with { Z = v })).Of(t);

    public static CTween<Vector3> DOMove(this Transform t, Vector3 value, float duration) =>
        CTween.Do(() => t.Position, v => t.Position = v, value, duration).Of(t);

    public static CTween<Vector3> DOMove(this Transform t, Vector3 from, Vector3 to, float duration) =>
        CTween.Do(from, to, duration, v => t.Position = v).Of(t);

    public static CTween<Vector3> DOLocalMove(this Transform t, Vector3 value, float duration) =>
        CTween.Do(() => t.LocalPosition, v => t.LocalPosition = v, value, duration).Of(t);

    /// <summary>Brings the object to depth 0, too.</summary>
    public static CTween<Vector2> DOLocalMove(this Transform t, Vector2 from, Vector2 to, float duration) =>
        CTween.Do(() => from, v => t.LocalPosition = new Vector3(v, 0), to, duration).Of(t);

    public static CTween<Vector2> DOAnchoredMove(this Rectangle t, Vector2 value, float duration) =>
        CTween.Do(() => t.AnchoredPosition, v => t.AnchoredPosition = v, value, duration).Of(t);

    public static CTween<Vector3> DOAnchoredMove(this Rectangle t, Vector3 from, Vector3 to, float duration) =>
        CTween.Do(from, to, duration, v => t.AnchoredPosition = new Vector2(v.X, v.Y)).Of(t);

    /// <summary>Colours an image, a sprite or a text.</summary>
    public static CTween<Color> DOColor(this Renderer render, Color value, float duration) =>
        CTween.Do(() => render.Color, v => render.Color = v, value, duration).Of(render);

    /// <inheritdoc cref="DOColor(Renderer, Color, float)"/>
    public static CTween<Color> DOColor(this Renderer render, Color from, Color to, float duration) =>
        CTween.Do(from, to, duration, v => render.Color = v).Of(render);

    /// <summary>Fades to that opacity of the colour that it has now.</summary>
    public static CTween<Color> DOFade(this Renderer image, float value, float duration) =>
        image.DOColor(image.Color.WithAlpha(value), duration);

    /// <inheritdoc cref="DOFade(Renderer, float, float)"/>
    public static CTween<Color> DOFade(this Renderer image, float from, float to, float duration) =>
        image.DOColor(image.Color.WithAlpha(from), image.Color.WithAlpha(to), duration);

    /// <summary>Fades a colour of the renderer's shader, from what the renderer, its material or else white gives.</summary>
    public static CTween<Color> DOFade(this Renderer rend, float value, float duration, string key)
    {
        if (!rend.Parameters.TryGet(key, out Vector4 color) && rend.Material.IfAlive()?.Parameters.TryGet(key, out color) != true)
            color = Color.White;
        return CTween.Do(color, ((Color)color).WithAlpha(value), duration, v => rend.Parameters.Set(key, v)).Of(rend);
    }

    /// <summary>Fades a colour of the renderer's shader, which is white meanwhile.</summary>
    public static CTween<Color> DOFade(this Renderer rend, float from, float to, float duration, string key) =>
        CTween.Do(Color.White.WithAlpha(from), Color.White.WithAlpha(to), duration, v => rend.Parameters.Set(key, v)).Of(rend);

    public static CTween<float> DOFade(this CanvasGroup cg, float from, float to, float duration) =>
        CTween.Do(from, to, duration, v => cg.Alpha = v).Of(cg);

    /// <summary>Plays a clip within that time; the clip's events are raised on the first way through, one a frame at most.</summary>
    public static CTween<float> DOClip(this ClipPlayer anim, Clip clip, float time)
    {
        var next = 0;
        return CTween.DoValue(time, v =>
        {
            var now = clip.Length * v;
            if (next < clip.Events.Length && clip.Events[next].Time <= now + 1e-6f)
                clip.Events[next++].Raise(anim.SceneObject);
            clip.Pose(anim.SceneObject, now);
        }).Of(anim);
    }

    public static CTween<float> DOClip(this ClipPlayer anim, Clip clip) => anim.DOClip(clip, clip.Length);

    /// <summary>Plays the player's own clip.</summary>
    public static CTween<float> DOClip(this ClipPlayer anim) => anim.DOClip(anim.Clip);

    /// <summary>Plays a clip backwards, without its events.</summary>
    public static CTween<float> DOClipInvert(this ClipPlayer anim, Clip clip, float time) =>
        CTween.DoValueInvert(time, v => clip.Pose(anim.SceneObject, clip.Length * v)).Of(anim);

    /// <inheritdoc cref="DOClipInvert(ClipPlayer, Clip, float)"/>
    public static CTween<float> DOClipInvert(this ClipPlayer anim, Clip clip) => anim.DOClipInvert(clip, clip.Length);

    /// <summary>Makes the image one that is filled in part, at once, then fills it. Gives nothing for a missing image; so do all the others here.</summary>
    public static CTween<float> DOFill(this Image image, Func<float> from, float to, float duration, FillMethod fill_method, int fill_origin = 0)
    {
        if (image == null)
            return null;
        image.Type = ImageType.Filled;
        image.FillMethod = fill_method;
        image.FillOrigin = fill_origin;
        return CTween.Do(from, v => image.FillAmount = v, to, duration).Of(image);
    }

    public static CTween<float> DOFill(this Image image, float from, float to, float duration, FillMethod fill_method, int fill_origin = 0) =>
        image.DOFill(() => from, to, duration, fill_method, fill_origin);

    public static CTween<float> DOFill(this Image image, float value, float duration, FillMethod fill_method, int fill_origin = 0) =>
        image.DOFill(() => image.FillAmount, value, duration, fill_method, fill_origin);

    /// <summary>From below, or from above with an origin of 1.</summary>
    public static CTween<float> DOFillVertical(this Image image, float from, float to, float duration, int fill_origin = 0) =>
        image.DOFill(from, to, duration, FillMethod.Vertical, fill_origin);

    /// <inheritdoc cref="DOFillVertical(Image, float, float, float, int)"/>
    public static CTween<float> DOFillVertical(this Image image, float value, float duration, int fill_origin = 0) =>
        image.DOFill(value, duration, FillMethod.Vertical, fill_origin);

    /// <summary>From the left, or from the right with an origin of 1.</summary>
    public static CTween<float> DOFillHorizontal(this Image image, float from, float to, float duration, int fill_origin = 0) =>
        image.DOFill(from, to, duration, FillMethod.Horizontal, fill_origin);

    /// <inheritdoc cref="DOFillHorizontal(Image, float, float, float, int)"/>
    public static CTween<float> DOFillHorizontal(this Image image, float value, float duration, int fill_origin = 0) =>
        image.DOFill(value, duration, FillMethod.Horizontal, fill_origin);

    /// <summary>Fades, despite its name.</summary>
    public static CTween<Color> DOFill(this Image image, float from, float to, float duration) => image.DOFade(from, to, duration);
}
