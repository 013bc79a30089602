/*
 * Plays a house interlude in the role of a rewarded advert, one at a time, with the view on screen
 * held in shown. Show clones the template, reports Displayed and waits for the clone's Ended,
 * which reports Rewarded, if it was watched, and then Hidden. Load reports Loaded at once, or
 * nothing when IsReady says no.
 */
using System;
using Engine;

namespace Game.Services;

/// <summary>What a player gets in place of an advert where there are none: a few seconds from the house. None ever comes unasked.</summary>
public sealed class Interludes : IAdverts
{
    public const string UnitId = "rewarded";
    public const string Path = "Adverts/Interlude";

    InterludeView shown;

    public event Action<bool> Initialized;
    public event Action<AdvertEvent, AdvertInfo> Happened;

    public string Name => nameof(Interludes);
    public bool NeedsKey => false;
    public bool HasOwnSound => false;
    public bool HasUserConsent { set { } }

    static InterludeView Template => World.Current.Resources.Load<InterludeView>(Path);

    public void Initialize(string key) => Initialized?.Invoke(true);
    public bool IsReady(string unitId) => unitId == UnitId && shown == null && Template != null;

    public void Load(string unitId)
    {
        if (IsReady(unitId))
            Tell(AdvertEvent.Loaded);
    }

    public void Show(string unitId)
    {
        shown = Template.SceneObject.Clone().Get<InterludeView>();
        Tell(AdvertEvent.Displayed);
        shown.Ended += isWatched =>
        {
            // Cleared before the events go out, so that a handler of Hidden that calls Load is not
            // refused because of the view that has just ended.
            shown = null;
            if (isWatched)
                Tell(AdvertEvent.Rewarded);
            Tell(AdvertEvent.Hidden);
        };
    }

    void Tell(AdvertEvent what) => Happened?.Invoke(what, new(UnitId));
}
