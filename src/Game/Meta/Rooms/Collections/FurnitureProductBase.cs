using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Delivery;

namespace Meta.Rooms;

/// <summary>The name and the price of one piece of furniture.</summary>
[Stored]
public class FurnitureProductBase : ProductBase, IStoredCallbacks
{
    /// <summary>The table of the pieces' names.</summary>
    public const string Table = "furniture";

    /// <summary>The full name of the balance's class: "Currency+Gold".</summary>
    public string m_CurrencyType;

    public LocalizedString m_ProductName;

    /// <summary>The name's key, for those who look at stored content.</summary>
    public string propertyName = "";

    public FurnitureProductBase() : this(0, false) { }
    public FurnitureProductBase(int price, bool productIsBought) : this(price, productIsBought, typeof(Currency.Gold), "") { }

    public FurnitureProductBase(int price, bool productIsBought, Type currencyType, string productNameKey) : base(price, productIsBought)
    {
        m_CurrencyType = currencyType?.FullName;
        m_ProductName = new(Table, productNameKey);
    }

    public FurnitureProductBase(FurnitureProductBase other) : base(other.Price, other.ProductIsBought) =>
        (m_CurrencyType, m_ProductName) = (other.m_CurrencyType, other.m_ProductName);

    public static IReadOnlyList<Type> CurrenciesTypes => Currency.CurrenciesTypes;

    /// <summary>Null when the text names no balance.</summary>
    public override Type CurrencyType => CurrencyNamed(m_CurrencyType);

    public string ProductNameKey => m_ProductName.m_Key;

    public override string GetProductKey() => ProductNameKey;
    public override string GetLocalizedProductName() => m_ProductName;

    internal static Type CurrencyNamed(string fullName) => CurrenciesTypes.FirstOrDefault(type => type.FullName == fullName);

    void IStoredCallbacks.BeforeStored() => propertyName = ProductNameKey;
    void IStoredCallbacks.AfterLoaded() { }
}

public class FurnitureProduct : FurnitureProductBase;

/// <summary>The products of a room by the ids of their pieces.</summary>
public class RoomFurniturePriceDictionary : Dictionary<string, FurnitureProductBase>
{
    /// <summary>Makes new products: a place that holds an old one keeps its old price. Unknown ids are passed over.</summary>
    public void UpdatePrises(Dictionary<string, int> prices)
    {
        foreach (var (id, price) in prices ?? [])
            if (TryGetValue(id, out var old))
                this[id] = new(price, old.ProductIsBought, old.CurrencyType, old.ProductNameKey);
    }
}

/// <summary>Ties a balance to the element of the screen that shows it.</summary>
public struct CurrencyTypeKey(Type currencyType)
{
    public string m_CurrencyType = currencyType.FullName;
    public string m_InterfaceKey = "";

    public readonly Type CurrencyType => FurnitureProductBase.CurrencyNamed(m_CurrencyType);
    public readonly string InterfaceKey => m_InterfaceKey;
}
