using System;
using System.Collections.Generic;
using Engine;
using Meta.Story;
using RorirIzido;

namespace Velmora.BirdCollect;

/// <summary>Plays the first of its movies that is due. Under another window it waits; one that is cut short is due again.</summary>
public sealed class MovieManager : Component
{
    public List<TutorialSet> m_Sets = [];

    Guid movieId;

    TutorialSet Due => m_Sets.Find(set => set.Trigger?.IsTriggered() != true && set.m_Conditions.TrueForAll(condition => condition.IsValid()));

    public bool IsReady() => Due is not null;

    /// <summary>Calls back at the movie's end; at once when none is due.</summary>
    public void StartMovie(Action startModule)
    {
        if (Due is not { } set || CTween.IsInProgress(movieId))
        {
            startModule?.Invoke();
            return;
        }
        var movie = set.Tutorial.BuildQueue().AppendCallback(() => set.Trigger?.SetTrigger()).AppendCallback(startModule);
        movieId = movie.ID;
        movie.Play();
    }

    protected override void OnEnabled()
    {
        if (CTween.GetTween(movieId, out var movie))
            movie.Play();
    }

    protected override void OnDisabled() => CTween.Pause(movieId);
    protected override void OnDestroyed() => CTween.Destroy(movieId, false);
}
