using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Meta.Story;
using RorirIzido;

namespace RarozUzod.MetaMovie;

// Scripted scenes of the level's side. Their frames put widgets at fixed places, and take no targets.

public abstract class Frame : Component, IFramePart
{
    public virtual bool CantAppendMultipleTask => true;

    public abstract CTween GetFrame();
}

public abstract class TutorialFrame : Frame;
public abstract class GameTutorialFrame : Frame;

/// <summary>Frames that play side by side.</summary>
public abstract class Movie<F> : Component, IFrame where F : Frame
{
    public List<F> m_Frames = [];

    public virtual CTweenGroup GroupFrames() => CTween.Group(m_Frames.Select(frame => frame.GetFrame()));
    public virtual IEnumerable<Type> GetFrameSubtypes() => Meta.Story.Frame.KindsOf<F>();

    public virtual IEnumerator<IFramePart> GetEnumerator() => m_Frames.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

public class TutorialMovie : Movie<TutorialFrame>;
public class GameTutorialMovie : Movie<GameTutorialFrame>;

public abstract class BaseMovieBehavior : Component, IMovie
{
    public abstract CTweenQueue BuildMovie();

    [Operation] public virtual void PlayMovie() => BuildMovie().Play();
}

/// <summary>Movies that play one after another, after a short pause.</summary>
public abstract class GenericMovieBehavior<M, F> : BaseMovieBehavior where M : Movie<F> where F : Frame
{
    const float Pause = 0.5f;

    public List<M> m_Moveis = [];

    public override CTweenQueue BuildMovie() =>
        CTween.Queue().AppendCallback(OnQueueStart).AppendInterval(Pause).Append(m_Moveis.Select(movie => movie.GroupFrames())).AppendCallback(OnQueueEnds);

    public IEnumerable<Type> GetMovieSubtypes() => Meta.Story.Frame.KindsOf<M>();

    protected virtual void OnQueueStart() { }
    protected virtual void OnQueueEnds() { }
}

public class TutorialMovieBehaviour : GenericMovieBehavior<TutorialMovie, TutorialFrame>;
public class GameTutorialMovieBehaviour : GenericMovieBehavior<GameTutorialMovie, GameTutorialFrame>;

/// <summary>Android grants notifications without asking, so there it shows nothing.</summary>
public class AskNotificationTutorialBehaviour : TutorialMovieBehaviour
{
    public override CTweenQueue BuildMovie() => Globals.ProjectPlatform == Globals.AndroidPlatform ? CTween.Queue() : base.BuildMovie();
}
