/*
 * Brings prices from the remote settings to the furniture of one kind of room. Initilize registers
 * the component, UpdateParameters passes a balance on to the room collection, which makes the new
 * products, and OnDestroyed ends the registration.
 */
using System;
using System.Collections.Generic;
using Engine;
using Game.Services;

namespace Meta.Rooms;

/// <summary>Prices from the remote settings, by the ids of room and piece.</summary>
public class RoomBalance : Dictionary<string, Dictionary<string, int>>, ILiveOpsParams
{
    public bool Validate() => true;
}

/// <summary>Lets the remote settings change the prices in the rooms of one kind.</summary>
public class RoomBalanceLiveOpsManager : Component, ILiveOpsImpl
{
    public string m_ImplKey = "";
    public RoomType m_RoomType;

    BundleRoomCollection m_BundleRoomCollection;
    bool initilized;

    public string ImplKey => m_ImplKey;
    public RoomType RoomType => m_RoomType;
    public Type ParametersType => typeof(RoomBalance);

    public void Initilize()
    {
        if (initilized)
            return;
        initilized = true;
        LiveOpsPresenter.RegisterImpl(this, updateParameters: true);
    }

    public void UpdateParameters(ILiveOpsParams parameters)
    {
        // A balance takes effect just when the collection of this kind can be found; otherwise the
        // call returns and keeps nothing for later.
        if (parameters is not RoomBalance balance || !BaseRoomCollection.TryGet(m_RoomType, out var collection))
            return;
        m_BundleRoomCollection = collection as BundleRoomCollection;
        m_BundleRoomCollection.IfAlive()?.UpdateRoomFurniturePrices(balance);
    }

    /// <summary>
    /// An empty balance has no rooms to go through, so it changes no price.
    /// </summary>
    public void SetDefaultParameters() => UpdateParameters(new RoomBalance());

    protected override void OnDestroyed()
    {
        // Without a call to Initilize there is no registration to take back.
        if (initilized)
            LiveOpsPresenter.UnregisterImpl(this);
    }
}
