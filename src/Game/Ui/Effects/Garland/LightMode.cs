/*
 * Runs light patterns as routines on a shared list of lamps. Play starts Process on a host
 * component; it waits for StartCycle once, which brings the lamps to a starting look, then repeats
 * Cycle until Stop. The stepped modes light sets of lamps with pauses between them, while
 * GradientMode sends all lamps through a gradient together. A cycle starts tweens and waits; the
 * lamps carry them out themselves. Call ResetColors before Play if a colour mode is to take a new
 * colour.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Game.Ui;

/// <summary>A pattern in which the lamps of a garland light up, round after round.</summary>
public abstract class LightMode(List<GarlandLight> lights)
{
    protected readonly List<GarlandLight> m_Lights = lights;

    Routine process;

    public bool IsInProcess { get; private set; }

    public void Play(Component host)
    {
        if (IsInProcess)
            return;
        // Set before the routine starts, because Process leaves its loop once it reads false.
        IsInProcess = true;
        process = host.StartRoutine(Process());
        OnPlay();
    }

    /// <summary>The lamps finish what they have begun.</summary>
    public void Stop()
    {
        IsInProcess = false;
        process?.Stop();
    }

    public virtual void ResetColors() { }

    protected virtual void OnPlay() { }
    protected abstract IEnumerator StartCycle();
    protected abstract IEnumerator Cycle();

    protected IEnumerator FadeOut(float time)
    {
        m_Lights.ForEach(light => light.FadeTo(0, time));
        yield return Wait.Seconds(time);
    }

    IEnumerator Process()
    {
        yield return StartCycle();
        while (IsInProcess)
        {
            // With no lamps a stepped Cycle ends without a wait; unless a frame then passes, this
            // loop would never give control back.
            var began = World.Current.Time.Frame;
            yield return Cycle();
            // A round without lamps or notes takes no time.
            if (World.Current.Time.Frame == began)
                yield return null;
        }
    }
}

/// <summary>All lamps of a run have one colour.</summary>
public abstract class ColorLightMode(List<GarlandLight> lights, Func<Color> getColor) : LightMode(lights)
{
    readonly Func<Color> GetColor = getColor;

    /// <summary>
    /// getColor already runs during construction, so what it reads must be ready by then.
    /// </summary>
    protected Color m_Color = getColor();

    public override void ResetColors() => m_Color = GetColor();
}

/// <summary>Lights sets of lamps in turn.</summary>
public abstract class SteppedLightMode(List<GarlandLight> lights, Func<Color> getColor, float between, float fadeIn, float duration, float fadeOut) : ColorLightMode(lights, getColor)
{
    readonly float m_between_lights_delay = between, m_fade_in_duration = fadeIn, m_duration = duration, m_fade_out_duration = fadeOut;

    /// <summary>The number of the set that a lamp is in.</summary>
    protected abstract int SetOf(int lamp);

    protected override IEnumerator StartCycle() => FadeOut(m_fade_out_duration);

    protected override IEnumerator Cycle()
    {
        // GroupBy keeps the order in which sets first appear. With SetOf as lamp % 2, five lamps
        // give 0, 2, 4 and then 1, 3.
        foreach (var set in m_Lights.Index().GroupBy(lamp => SetOf(lamp.Index), lamp => lamp.Item))
        {
            foreach (var light in set)
                light.AnimateAlpha(m_Color, m_fade_in_duration, m_duration, m_fade_out_duration);
            // Counts from the start of the set's effect, not its end. With 0.5 between, 0.3 lit
            // and 0.2 fading, one set is dark as the next lights; with 0.1 between and 0.5 fading,
            // about five lamps glow at once.
            yield return Wait.Seconds(m_between_lights_delay);
        }
    }
}

public class EvenOddLightMode(List<GarlandLight> lights, Func<Color> getColor, float between, float fadeIn, float duration, float fadeOut)
    : SteppedLightMode(lights, getColor, between, fadeIn, duration, fadeOut)
{
    protected override int SetOf(int lamp) => lamp % 2;
}

public class SequentialLightMode(List<GarlandLight> lights, Func<Color> getColor, float between, float fadeIn, float duration, float fadeOut)
    : SteppedLightMode(lights, getColor, between, fadeIn, duration, fadeOut)
{
    protected override int SetOf(int lamp) => lamp;
}

/// <summary>All lamps run through a row of colours.</summary>
public class GradientMode(List<GarlandLight> lights, float duration, Gradient gradient) : LightMode(lights)
{
    readonly float m_Duration = duration;
    readonly Gradient m_Gradient = gradient;

    /// <summary>
    /// Eases from the present colour to the gradient's start, so that the first round begins
    /// without a jump.
    /// </summary>
    protected override IEnumerator StartCycle() => All(light => light.ColorTo(m_Gradient.At(0), m_Duration));
    protected override IEnumerator Cycle() => All(light => light.GradientAnimation(m_Gradient, m_Duration));

    IEnumerator All(Action<GarlandLight> change)
    {
        m_Lights.ForEach(change);
        // Matches the tween time, so a round's tweens are due to end when the next ones replace
        // them.
        yield return Wait.Seconds(m_Duration);
    }
}
