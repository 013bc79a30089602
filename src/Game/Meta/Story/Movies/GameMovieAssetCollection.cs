using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using RorirIzido;

namespace Meta.Story;

/// <summary>A whole scripted scene: a story beat, a tutorial, the introduction of an event.</summary>
public class GameMovieAssetCollection : Component, IEnumerable<MetaMovieBehaviour>
{
    public List<MetaMovieBehaviour> m_Collection = [];

    /// <summary>The caller appends what follows, and plays it.</summary>
    public CTweenQueue BuildQueue() => CTween.Queue(m_Collection.Select(behaviour => behaviour.BuildMovie()));

    public IEnumerator<MetaMovieBehaviour> GetEnumerator() => m_Collection.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>Keeps behaviours for their authors, each on a child of its own.</summary>
public class GameMovieAssetHolder : Component
{
    public List<MetaMovieBehaviour> m_GameMovieAssets = [];

    public MetaMovieBehaviour Add()
    {
        m_GameMovieAssets.Add(SceneObject.AddChild(GenerateMovieName(m_GameMovieAssets.Count, typeof(MetaMovieBehaviour))).Add<MetaMovieBehaviour>());
        return m_GameMovieAssets[^1];
    }

    public virtual string GenerateMovieName(int index, Type type) => $"Movie Holder_{index} ({type.Name})";
}

/// <summary>Marks the object that holds a scene's tutorials.</summary>
public class SceneTutorialController : Component;
