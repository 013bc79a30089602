using System;
using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.Services;
using Meta.Story;

namespace Meta.Rooms;

// Players whose designs cost something are shown once how to change one.
partial class FurnitureCustomizationManager
{
    const int LastLevelWithoutTutorial = 5;

    public GameMovieAssetCollection m_OldUserTutorial, m_NewUserTutorial;

    FurnitureElement TargetIntractableElement;

    static FurnitureCustomizationManager() => World.OnNewWorld(() => ReadyToShowTutorialToOldUser = false);

    /// <summary>A level was won in this run.</summary>
    public static bool ReadyToShowTutorialToOldUser { get; set; }

    /// <summary>Until it is tapped, no other piece answers.</summary>
    public void SetTarget(FurnitureElement element) => TargetIntractableElement = element;

    public bool HasTarget() => TargetIntractableElement != null;
    public bool IsOldUser() => Profile.IsOldUser();

    public bool NeedToShowTutorial() => DesignCohort == ABCohort.B && !Progress.IsDesignTutorialWasShwon
        && (IsOldUser() ? ReadyToShowTutorialToOldUser : Profile.GameLevel > LastLevelWithoutTutorial);

    public void ShowTutorial(Action onComplete)
    {
        if (DesignCohort != ABCohort.B)
        {
            onComplete?.Invoke();
            return;
        }
        EngineLog.Info($"Show tutorial [{this}]; Is old user: [{IsOldUser()}]");
        var movie = (IsOldUser() ? m_OldUserTutorial : m_NewUserTutorial)?.BuildQueue() ?? new();
        movie.AppendCallback(() =>
        {
            // Marked first: whoever goes on asks again whether it is due.
            Progress.SetDesignTutorialShown();
            DataManager<FurnitureDataManager>.Save();
            DataBase.CommitChanges(CommitSeconds);
            EngineLog.Info($"Tutorial is shown! [{this}];");
            onComplete?.Invoke();
        }).Play();
    }

    void TapTarget(List<IInteractible> hits)
    {
        if (!hits.Contains(TargetIntractableElement))
            return;
        TargetIntractableElement.InteractionCallback?.Invoke();
        TargetIntractableElement = null;
    }
}
