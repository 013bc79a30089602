using System;
using Engine;

namespace Game.Shop;

// The least that the record of purchases needs of the store, which is still to be built. Whoever builds it takes these out of here.

/// <summary>A product of the store, with the number of its purchase.</summary>
public interface IStoreProduct
{
    string Id { get; }
    string TransactionId { get; }
}

/// <summary>What the store's products cost in US dollars.</summary>
public static class USDProductsPriceHandler
{
    static USDProductsPriceHandler() => World.OnNewWorld(() => GetPrice = _ => default);

    /// <summary>The price of a product and the code of its currency; none for an unknown one.</summary>
    public static Func<string, (float Price, string CurrencyCode)> GetPrice { get; set; }
}
