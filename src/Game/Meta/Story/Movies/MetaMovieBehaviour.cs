using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using RorirIzido;

namespace Meta.Story;

public abstract class MovieBehaviour : Component, IEnumerable<Movie>, IMovie, IHasTarget, IInitializable
{
    public bool Initialized { get; private set; }

    public void Initialize()
    {
        if (Initialized)
            return;
        Initialized = true;
        foreach (var movie in this)
            movie.Initilize();
    }

    public abstract CTweenQueue BuildMovie();
    public abstract void SetTarget(SceneObject target);
    public abstract void SetTarget(string path);

    public abstract IEnumerator<Movie> GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected override void OnStarted() => Initialize();
}

/// <summary>Movies that play one after another.</summary>
public class MetaMovieBehaviour : MovieBehaviour
{
    public List<Movie> m_Moveis = [];

    public int Count => m_Moveis.Count;

    /// <summary>Nothing lies outside the list, and nothing can be put there.</summary>
    public Movie this[int index]
    {
        get => m_Moveis.ElementAtOrDefault(index);
        set
        {
            if ((uint)index < Count)
                m_Moveis[index] = value;
        }
    }

    public int IndexOf(Movie movie) => m_Moveis.IndexOf(movie);
    public bool Contains(Movie movie) => m_Moveis.Contains(movie);

    /// <summary>Frames look up texts and targets here: build right before playing.</summary>
    public override CTweenQueue BuildMovie() =>
        CTween.Queue().AppendCallback(OnQueueStart).Append(m_Moveis.Select(movie => movie.GroupFrames())).AppendCallback(OnQueueEnds);

    [Operation] public virtual void PlayMovie() => BuildMovie().Play();
    public override void SetTarget(SceneObject target) => m_Moveis.ForEach(movie => movie.SetTarget(target));
    [Operation] public override void SetTarget(string path) => m_Moveis.ForEach(movie => movie.SetTarget(path));
    public virtual IEnumerable<Type> GetMovieSubtypes() => Frame.KindsOf<Movie>();
    public override IEnumerator<Movie> GetEnumerator() => m_Moveis.GetEnumerator();

    protected virtual void OnQueueStart() { }
    protected virtual void OnQueueEnds() { }
}
