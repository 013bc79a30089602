/*
 * Defines how a player pays for another design of a piece, and the steps that the ways of paying
 * share. PreviewDesign shows the cost in the view, and TrySetDesign charges it unless the design
 * was bought before. Subclasses supply the args and DesignSetConditions, which does the charging
 * and answers through a callback, at once or later. The generic class lets them work with their
 * own args type instead of IDesignArgs.
 */
using System;
using Engine;

namespace Meta.Rooms;

/// <summary>What a new design is paid with. Analytics get the names.</summary>
public enum DesignChangeType { Ads = 0, Gold = 1, Free = 2 }

/// <summary>What one way of paying needs to know of a design.</summary>
public interface IDesignArgs;

public interface IDesignBehaviourController
{
    bool Initilized { get; }
    DesignChangeType ChangeType { get; }
    IDesignBehaviourView View { get; }

    void Initilize();

    /// <summary>Lets the view show what the design would cost.</summary>
    void PreviewDesign(Guid furnitureId, RoomType roomType, int designIndex, BundleContainerInfo bundleContainerInfo, bool free);

    /// <summary>Takes what the design costs. Answers whether it is granted, with a value for analytics.</summary>
    void TrySetDesign(Guid furnitureId, RoomType roomType, int designIndex, BundleContainerInfo bundleContainerInfo, Action<bool, int> onSuccess);

    IDesignArgs CreateDesignArgs(Guid furnitureId, BundleContainerInfo bundleContainerInfo);
}

/// <summary>One way of paying for another design of a piece. What was paid for once is free from then on.</summary>
public abstract class DesignBehaviourController : Component, IDesignBehaviourController
{
    public bool Initilized { get; private set; }
    public abstract DesignChangeType ChangeType { get; }
    public abstract IDesignBehaviourView View { get; }

    public virtual void Initilize()
    {
        if (Initilized)
            return;
        // Set before the work, so a second call returns at once.
        Initilized = true;
        View.Initilize();
        // Drops whatever listened to the view until now, so listeners must be added after this
        // call, in OnInitilize or later.
        View.ClearOnApplyListener();
        OnInitilize();
    }

    /// <summary>
    /// The free flag changes just what the view shows; TrySetDesign doesn't get it and goes by
    /// WasBought.
    /// </summary>
    public virtual void PreviewDesign(Guid furnitureId, RoomType roomType, int designIndex, BundleContainerInfo bundleContainerInfo, bool free) =>
        View.SetState(CreateDesignArgs(furnitureId, bundleContainerInfo), free || WasBought(furnitureId, roomType, designIndex, bundleContainerInfo));

    public virtual void TrySetDesign(Guid furnitureId, RoomType roomType, int designIndex, BundleContainerInfo bundleContainerInfo, Action<bool, int> onSuccess)
    {
        if (WasBought(furnitureId, roomType, designIndex, bundleContainerInfo))
        {
            // Nothing is charged, and the value is 0.
            onSuccess?.Invoke(true, 0);
            return;
        }
        var args = CreateDesignArgs(furnitureId, bundleContainerInfo);
        DesignSetConditions(args, (result, value) =>
        {
            // The caller hears first and the view changes after it. A refusal leaves the view as
            // it was. Subclasses may call their callback without a null check, since this wrapper
            // does it.
            onSuccess?.Invoke(result, value);
            if (result)
                View.SetState(args, true);
        });
    }

    public abstract IDesignArgs CreateDesignArgs(Guid furnitureId, BundleContainerInfo bundleContainerInfo);

    protected virtual void OnInitilize() => EngineLog.Info($"[{this}] OnInitilize not implemented!");
    protected abstract void DesignSetConditions(IDesignArgs designArgs, Action<bool, int> onSuccess);

    /// <summary>
    /// A room that the player has no data for counts as not bought.
    /// </summary>
    static bool WasBought(Guid furnitureId, RoomType roomType, int designIndex, BundleContainerInfo room) =>
        Progress.GetRoomData(roomType, room.ID)?.FurnitureDesignWasBought(furnitureId, designIndex) ?? false;
}

public abstract class DesignBehaviourControllerGeneric<T> : DesignBehaviourController where T : struct, IDesignArgs
{
    public override IDesignArgs CreateDesignArgs(Guid furnitureId, BundleContainerInfo bundleContainerInfo) => CreateSpecificDesignArgs(furnitureId, bundleContainerInfo);

    /// <summary>
    /// The cast throws for args of another type, so they must come from CreateDesignArgs of the
    /// same controller.
    /// </summary>
    protected override void DesignSetConditions(IDesignArgs designArgs, Action<bool, int> onSuccess) => DesignSetConditions((T)designArgs, onSuccess);
    protected abstract T CreateSpecificDesignArgs(Guid furnitureId, BundleContainerInfo bundleContainerInfo);
    protected abstract void DesignSetConditions(T designArgs, Action<bool, int> onSuccess);
}
