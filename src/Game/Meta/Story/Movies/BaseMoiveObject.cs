/*
 * Turns stored movie data into a single tween. BuildMovie queues one group for each frame in list
 * order, and GroupFrames fills that group with what GetFrame returns for each part.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using RorirIzido;
using SceneManagement.Navigation;

namespace Meta.Story;

/// <summary>A scripted scene as a record: its frames play one after another, the parts of a frame side by side.</summary>
public class BaseMoiveObject : Record, IMovie
{
    public List<BaseFrameObject> m_Frames = [];

    public CTweenQueue BuildMovie() => CTween.Queue(m_Frames.Select(frame => frame.GroupFrames()));
}

public class BaseFrameObject : Record, IFrame
{
    public List<BaseFramePartObject> m_FrameParts = [];

    public CTweenGroup GroupFrames() => CTween.Group(m_FrameParts.Select(part => part.GetFrame()));

    /// <summary>
    /// IEnumerator is covariant, so the list's own enumerator serves as one of IFramePart without
    /// copying the parts.
    /// </summary>
    public IEnumerator<IFramePart> GetEnumerator() => m_FrameParts.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

public abstract class BaseFramePartObject : Record, IFramePart
{
    /// <summary>
    /// The result may be null, as DialogFrameObject shows, so code that calls this directly must
    /// allow for it.
    /// </summary>
    public abstract CTween GetFrame();
}

public class DialogFrameObject : BaseFramePartObject
{
    public override CTween GetFrame() => null;
}

public class TestFrameObject : BaseFramePartObject
{
    public NavigationLink m_ButtonLink = new();

    public override CTween GetFrame() => m_ButtonLink.TryGetObject(out _) ? null : CTween.Empty;
}
