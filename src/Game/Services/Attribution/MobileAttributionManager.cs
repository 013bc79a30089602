using Engine;
using Game.Shop;
using OvellPlugins.Patterns;

namespace Game.Services;

/// <summary>Hears of the milestones by which campaigns are judged.</summary>
public interface IMobileAttributionTracker
{
    /// <summary>The story's room at that place, from 0, was finished.</summary>
    void TrackChamber(int i);

    /// <summary>That level was won.</summary>
    void TrackLevel(int i);

    void TrackInterstitial();
    void TrackRewarded();
    void TrackRevenue(IStoreProduct product);
}

public abstract class MobileAttributionAdapter : Component
{
    public abstract void Initialize();
}

public abstract class MobileAttributionTracker : Record, IMobileAttributionTracker
{
    public abstract string AttributionID { get; }

    public abstract void TrackChamber(int i);
    public abstract void TrackLevel(int i);
    public abstract void TrackInterstitial();
    public abstract void TrackRewarded();
    public abstract void TrackRevenue(IStoreProduct product);
}

/// <summary>Tells the makers which campaign brought the player, on a platform that can.</summary>
public sealed class MobileAttributionManager : BehaviourSingleton<MobileAttributionManager>, IMobileAttributionTracker
{
    public MobileAttributionAdapter m_Adapter;
    public MobileAttributionTracker m_Tracker = new InstallAttributionTracker();

    /// <summary>Empty when there is none.</summary>
    public static string AttributionId => GetInstance(out var manager, create_if_not_found: false) ? manager.m_Tracker.IfAlive()?.AttributionID ?? "" : "";

    public void Initialize() => m_Adapter.IfAlive()?.Initialize();
    public void TrackChamber(int i) => m_Tracker.TrackChamber(i);
    public void TrackLevel(int i) => m_Tracker.TrackLevel(i);
    public void TrackInterstitial() => m_Tracker.TrackInterstitial();
    public void TrackRewarded() => m_Tracker.TrackRewarded();
    public void TrackRevenue(IStoreProduct product) => m_Tracker.TrackRevenue(product);
}
