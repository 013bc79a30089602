using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Meta.Story;

/// <summary>Asked at the last moment. A tutorial that it rejects counts as seen.</summary>
public interface ITutorialValidator
{
    bool IsValid();
}

/// <summary>A tutorial that plays once, when its conditions hold.</summary>
[Stored]
public class TutorialSet
{
    public GameMovieAssetCollection m_Tutorial;
    public ITrigger m_Trigger;
    public List<ICondition> m_Conditions = [];
    public List<ITutorialValidator> m_TutorialValidators = [];

    public GameMovieAssetCollection Tutorial => m_Tutorial;
    public ITrigger Trigger => m_Trigger;
    public IEnumerable<ICondition> Conditions => m_Conditions;
    public IEnumerable<ITutorialValidator> TutorialValidators => m_TutorialValidators;

    public bool IsAvailable => !m_Trigger.IsTriggered() && m_Conditions.TrueForAll(condition => condition.IsValid());
}

public static class TutorialSetExtentions
{
    public static TutorialSet GetAvailableSet(this IEnumerable<TutorialSet> sets) => sets.FirstOrDefault(set => set.IsAvailable);
    public static bool HasAvailableSet(this IEnumerable<TutorialSet> sets, ref TutorialSet activeSet) => (activeSet = sets.GetAvailableSet()) is not null;
}

/// <summary>Picks the first tutorial of a list that is due, and plays it.</summary>
public class TutorialHandler(IEnumerable<TutorialSet> sets)
{
    public bool CheckAvailableTutorials()
    {
        if (sets.FirstOrDefault(CheckSetIsEnabled) is not { } set)
            return false;
        if (set.TutorialValidators.All(validator => validator.IsValid()))
            return true;
        set.Trigger.SetTrigger();
        return false;
    }

    /// <summary>The tutorial counts as seen only when all of it was.</summary>
    public void ShowAvailableTutorial(Action onComplete)
    {
        if (sets.GetAvailableSet() is { } set)
            set.Tutorial.BuildQueue().AppendCallback(set.Trigger.SetTrigger).AppendCallback(onComplete).Play();
        else
            onComplete?.Invoke();
    }

    // One without conditions never asks for its turn; it only plays when another has.
    static bool CheckSetIsEnabled(TutorialSet set) => set.m_Conditions.Count > 0 && set.IsAvailable;
}
