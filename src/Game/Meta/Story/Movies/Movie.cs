using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using RorirIzido;

namespace Meta.Story;

/// <summary>Frames that play side by side, until the last has ended.</summary>
public abstract class Movie : Component, IFrame, IHasTarget
{
    public List<Frame> m_Frames = [];

    bool initilized;

    public int Count => m_Frames.Count;
    public string Label => string.Join(" + ", m_Frames.Select(frame => frame.GetName()));

    /// <summary>Nothing lies outside the list, and nothing can be put there.</summary>
    public Frame this[int index]
    {
        get => m_Frames.ElementAtOrDefault(index);
        set
        {
            if ((uint)index < Count)
                m_Frames[index] = value;
        }
    }

    public int IndexOf(Frame frame) => m_Frames.IndexOf(frame);
    public bool Contains(Frame frame) => m_Frames.Contains(frame);

    public void Initilize()
    {
        if (initilized)
            return;
        initilized = true;
        m_Frames.ForEach(frame => frame.Initilize());
    }

    public virtual CTweenGroup GroupFrames() => CTween.Group(m_Frames.Select(frame => CTween.Queue(frame.GetFrame())));
    public virtual void PlayMovie() => GroupFrames().Play();
    public virtual void SetTarget(SceneObject target) => Aim(frame => frame.SetTarget(target));
    public virtual void SetTarget(string path) => Aim(frame => frame.SetTarget(path));
    public virtual IEnumerable<Type> GetFrameSubtypes() => Frame.KindsOf<Frame>();

    public virtual IEnumerator<IFramePart> GetEnumerator() => m_Frames.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void Aim(Action<IHasTarget> aim) => m_Frames.OfType<IHasTarget>().ToList().ForEach(aim);
}

public class GameMovie : Movie;
