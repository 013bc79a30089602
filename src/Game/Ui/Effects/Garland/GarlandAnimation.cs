/*
 * Turns images into a garland and plays one light pattern on it at a time. OnStarted makes the
 * lamps, builds the patterns on that one shared list, hooks up the button and plays an opening
 * pattern that is not in m_LightModes. Each switch stops the current pattern, rotates the list and
 * plays its new head.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using static Game.Ui.MusicLightMode;
using static Game.Ui.MusicLightMode.NoteType;

namespace Game.Ui;

public enum AdditiveColor { red = 0, orange = 1, yellow = 2, green = 3, cyan = 4, blue = 5, purpule = 6 }

public class AdditiveColors : Dictionary<AdditiveColor, Color>;

/// <summary>Makes lamps of all images on and below its object, and lights them in patterns that a switch steps through.</summary>
public class GarlandAnimation : Component
{
    /// <summary>Has orange at least.</summary>
    public AdditiveColors m_AdditiveColors = [];
    public Gradient m_Gradient = new(), m_DelayGradient = new();
    public Button m_Switch;

    readonly List<GarlandLight> m_GarlandLights = [];
    readonly List<LightMode> m_LightModes = [];

    /// <summary>
    /// A bar lasts 1.2 seconds, so a d4 takes 0.3 and the third bar 0.3 + 0.3 + 0.45 + 0.15 = 1.2.
    /// </summary>
    readonly Composition m_JingleBells = new(1.2f,
        new(d4, d4, d2), new(d4, d4, d2), new(new Note(d4), new(d4), new(d4, 1), new(d8)), new(d1),
        new(new Note(d4), new(d4), new(d4, 1), new(d8)), new(d4, d4, d4, d4), new(d4, d4, d4, d4), new(d2, d2));

    LightMode m_Current;

    /// <summary>A time too short to be seen.</summary>
    public static float non => float.Epsilon;

    public LightMode Current => m_Current;

    public Color GetRandomColor() => m_AdditiveColors.Values.GetRandomElement();

    [Operation]
    public void SwitchCurrentAnimation()
    {
        // Must come before the new Play, or the old routine would go on lighting the same lamps.
        m_Current.Stop();
        // The old head goes to the end, so the first switch plays the sequential mode, and the
        // fourth the even-odd one in a random colour.
        m_LightModes.Add(m_LightModes[0]);
        m_LightModes.RemoveAt(0);
        m_Current = m_LightModes[0];
        m_Current.ResetColors();
        m_Current.Play(this);
    }

    protected override void OnStarted()
    {
        m_GarlandLights.AddRange(SceneObject.FindAll<Image>().ToList().Select(image => GarlandLight.AddGarladLight(image, Material.Additive)));
        // The first three modes call GetRandomColor while they are built, so m_AdditiveColors must
        // be filled by now.
        m_LightModes.AddRange(
            new EvenOddLightMode(m_GarlandLights, GetRandomColor, 0.5f, non, 0.3f, 0.2f),
            new SequentialLightMode(m_GarlandLights, GetRandomColor, 0.1f, non, non, 0.5f),
            new MusicLightMode(m_GarlandLights, GetRandomColor, m_JingleBells),
            new GradientMode(m_GarlandLights, 3, m_Gradient));
        m_Switch.IfAlive()?.OnClick.Add(SwitchCurrentAnimation);
        m_Current = new EvenOddLightMode(m_GarlandLights, () => m_AdditiveColors[AdditiveColor.orange], 0.5f, non, 0.3f, 0.2f);
        m_Current.Play(this);
    }

    /// <summary>
    /// m_Current is null until OnStarted has set it; after that, enabling begins the same pattern
    /// afresh.
    /// </summary>
    protected override void OnEnabled() => m_Current?.Play(this);
    protected override void OnDisabled() => m_Current?.Stop();
}
