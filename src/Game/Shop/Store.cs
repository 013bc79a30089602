using System;
using Engine;

namespace Game.Shop;

// Nothing is sold for money in this game. What asks for the store finds it closed, and shows no way to it.

/// <summary>A product of the store, with the number of its purchase.</summary>
public interface IStoreProduct
{
    string Id { get; }
    string TransactionId { get; }
    decimal LocalizedPrice => 0;
    string IsoCurrencyCode => "";
}

public static class Purchaser
{
    /// <summary>Whether anything can be bought: ask before showing a button that leads to the shop.</summary>
    public static bool IsInitilized => false;
}

/// <summary>What the store's products cost in US dollars.</summary>
public static class USDProductsPriceHandler
{
    static USDProductsPriceHandler() => World.OnNewWorld(() => GetPrice = _ => default);

    /// <summary>The price of a product and the code of its currency; none for an unknown one.</summary>
    public static Func<string, (float Price, string CurrencyCode)> GetPrice { get; set; }
}

/// <summary>The shop's window. There is none, so only a button that shouldn't be shown can get here.</summary>
public static class IAPShopPresenter
{
    public static void Open(string source) => EngineLog.Warning($"There is no shop to open from \"{source}\"");
    public static void Close() { }
}
