/*
 * Wraps an image as a lamp whose colour and alpha change at once or by tweens. AddGarladLight sets
 * the material, makes the image invisible and hands it to the new component. The animating methods
 * build a tween and pass it to Run, which puts it in place of the one known by m_ID, so a new
 * effect displaces the last.
 */
using System;
using Engine;
using Game.Foundation;
using RorirIzido;

namespace Game.Ui;

/// <summary>One lamp. It runs one tween at a time.</summary>
public class GarlandLight : Component
{
    Image m_Image;
    Guid m_ID;

    public static GarlandLight AddGarladLight(Image image, Material material)
    {
        image.Material = material;
        image.SetAlpha(0);
        return image.SceneObject.Add(new GarlandLight { m_Image = image });
    }

    public static Color AFull(Color color, float alpha) => color.WithAlpha(alpha);
    public static Color AZero(Color color) => AFull(color, 0);
    public static Color AOne(Color color) => AFull(color, 1);

    public Color GetColor() => m_Image.Color;
    public void SetColor(Color color) => m_Image.Color = color;
    public float GetAlpha() => m_Image.Color.A;
    public void SetAlpha(float alpha) => m_Image.SetAlpha(alpha);

    /// <summary>Lights up in the colour, stays, and goes out.</summary>
    public void AnimateAlpha(Color color, float fadeIn, float duration, float fadeOut) =>
        Run(true, CTween.Queue(CTween.Action(() => SetColor(color)), Fade(1, fadeIn), CTween.Interval(duration), Fade(0, fadeOut)));

    /// <summary>
    /// False here and in ColorTo lets the change start from the look the lamp has now; completing
    /// the running tween first would make it jump.
    /// </summary>
    public void FadeTo(float alpha, float time) => Run(false, Fade(alpha, time));
    public void ColorTo(Color color, float time) => Run(false, CTween.Do(GetColor, SetColor, color, time));
    public void CrossColor(float alpha, Color color, float time) => Run(true, CTween.Queue(CTween.Action(() => SetAlpha(alpha)), CTween.Do(GetColor, SetColor, color, time)));
    public void GradientAnimation(Gradient gradient, float time) => Run(true, CTween.DoValue(time, part => SetColor(gradient.At(part))));
    /// <summary>
    /// Goes through Run although it takes no time, so that a running fade is replaced and does not
    /// write the alpha again.
    /// </summary>
    public void TurnOff() => Run(true, CTween.Action(() => SetAlpha(0)));
    public void TurnOn() => Run(true, CTween.Action(() => SetAlpha(1)));

    CTween Fade(float alpha, float time) => CTween.Do(GetAlpha, SetAlpha, alpha, time);

    void Run(bool completesRunning, CTween tween) => Tweening.Replace(ref m_ID, () => tween, completesRunning);
}
