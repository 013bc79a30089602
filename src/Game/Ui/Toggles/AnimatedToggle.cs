using Engine;

namespace Interfaces;

public class AnimatedToggleGroup : ToggleGroupOf<AnimatedToggleGroup>;

/// <summary>Plays through the animator of its object: states named as the clips, or backwards by the triggers "TurnOn" and "TurnOff".</summary>
public class AnimatedToggle : GroupedToggle<AnimatedToggleGroup>
{
    protected override SceneObject Animated => SceneObject;

    protected override void PlayClip()
    {
        if (m_UseRewindedActivationAsDeactivation)
            Get<Animator>().SetTrigger(m_IsOn ? "TurnOn" : "TurnOff");
        else
            Get<Animator>().Play(Clip.Name);
    }
}

public class RoomSelectionToggleGroup : ToggleGroupOf<RoomSelectionToggleGroup>;

/// <summary>Plays through a clip player that has its clips.</summary>
public class RoomSelectionToggle : GroupedToggle<RoomSelectionToggleGroup>
{
    public ClipPlayer m_Animation;

    protected override SceneObject Animated => m_Animation.SceneObject;

    protected override void PlayClip()
    {
        if (m_UseRewindedActivationAsDeactivation && m_Animation[Clip.Name] is { } state)
            (state.Speed, state.NormalizedTime) = m_IsOn ? (1, 0) : (-1, 1);
        m_Animation.Play(Clip.Name);
    }
}
