/*
 * Finds a booster that opens at the player's current level and teaches it in two separate lessons,
 * each with its own flag in the profile. Due picks the booster, Variant picks the way to teach by
 * A/B group, and the variant does the showing. The info lesson is marked before it plays, the use
 * lesson when it ends. Initialize registers for the tests, and OnDestroyed undoes that.
 */
using System;
using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.Services;

namespace Meta.Story;

public interface IHasVariants<in TKey, TValue>
{
    bool TryGetVariant(TKey key, out TValue value);
}

public class TutorialVariantsDictionary : Dictionary<ABCohort, BoosterTutorialVariant>;

public class AllBoostersTutorialController : Component;

/// <summary>Teaches a booster in the window before the level at which it opens, in the way of the player's group.</summary>
public class BoosterTutorialController : Component, IABTestImpl, IInitializable, IHasVariants<ABCohort, BoosterTutorialVariant>
{
    public TutorialVariantsDictionary m_TutorialVariantsDictionary = [];

    ABTestImpl sumAddMovesTutorABTest;

    public ABCohort CurrentVariantKey { get; private set; }
    public bool Initialized { get; private set; }
    public string ABTestKey => BuiltInABTestInfo.BOOSTER_TUTORIAL_KEY;

    static Repository.BoostersInfo Boosters => Profile.Boosters;

    BoosterTutorialVariant Variant
    {
        get
        {
            // Group B of the second test wins over this controller's own group. The key is settled
            // before the lookup, so a missing entry gives null and not another group's variant.
            var key = sumAddMovesTutorABTest?.Cohort == ABCohort.B ? ABCohort.B : CurrentVariantKey;
            return TryGetVariant(key, out var variant) ? variant : null;
        }
    }

    public void SetABTestCohort(ABCohort cohort) => CurrentVariantKey = cohort;
    public void SetDefaultStatement() => CurrentVariantKey = ABCohort.A1;

    public bool TryGetVariant(ABCohort key, out BoosterTutorialVariant variant) => m_TutorialVariantsDictionary.TryGetValue(key, out variant);

    public void Initialize()
    {
        // OnStarted calls this as well, so an earlier call from elsewhere must not lead to a
        // second registration.
        if (Initialized)
            return;
        Initialized = true;
        sumAddMovesTutorABTest = new(BuiltInABTestInfo.SUM_ADD_MOVES_TUTOR);
        ABTestPresenter.RegisterImpl(this, updateCohort: true);
    }

    public bool NeedShowInfoTutorial() => Due(booster => !booster.TutorialIsShown) is not null && Variant != null;

    /// <summary>False, and no call back, when there is nothing to teach.</summary>
    public bool ShowInfoTutorial(Action onComplete)
    {
        // Null from Due means that nothing is to be taught, whereas 0 is a real index. IfAlive
        // also turns away a variant that has been destroyed.
        if (Due(booster => !booster.TutorialIsShown) is not { } index || Variant.IfAlive() is not { } variant)
            return false;
        // Marked with the gift, not at the end: a player who quits in between doesn't get it again.
        DataBase.SaveTogether(() =>
        {
            variant.AddInitialResources(index);
            Boosters.SetBoosterTutorialShown(index);
            DataManager<Repository>.Save();
            DataManager<CurrencyDataManager>.Save();
        });
        variant.PlayInfoTutorial(index, () => onComplete?.Invoke());
        return true;
    }

    public bool ShowUseTutorial()
    {
        if (Due(booster => !booster.UseTutorialIsShown) is not { } index || Variant.IfAlive() is not { } variant)
            return false;
        // Marked only in the call back, so a player who quits during the movie can be taught again
        // while still at this level.
        variant.PlayUseTutorial(index, () =>
        {
            Boosters.SetUseTutorialShown(index);
            DataManager<Repository>.Save();
        });
        return true;
    }

    /// <summary>For movies, which don't ask whether there was something to teach.</summary>
    [Operation] public void TeachUse() => ShowUseTutorial();

    protected override void OnStarted() => Initialize();

    protected override void OnDestroyed()
    {
        // Without Initialize nothing was registered, and sumAddMovesTutorABTest is still null.
        if (!Initialized)
            return;
        ABTestPresenter.UnregisterImpl(this);
        ABTestPresenter.UnregisterImpl(sumAddMovesTutorABTest);
    }

    /// <summary>
    /// The level must match exactly, so a booster missed at its level isn't found later. With
    /// unlock levels 5, 8, 8 and GameLevel 8, index 1 comes first, and index 2 only once 1 has been
    /// taught.
    /// </summary>
    static int? Due(Predicate<Repository.BoostersInfo.Booster> isUntaught)
    {
        for (var index = 0; index < StartBoosters.Count; index++)
            if (Repository.boosterUnlockLevel[index] == Profile.GameLevel && isUntaught(Boosters.GetBooster(index)))
                return index;
        return null;
    }
}
