using System;
using Engine;

namespace Meta.Rooms;

/// <summary>A place in a room where one piece of furniture can be bought.</summary>
public abstract class FurnitureShopBase : Component
{
    public string m_ID;

    public Guid GetID() => Guid.Parse(m_ID);
    public abstract ProductBase GetProduct();
}
