using System;
using System.Collections.Generic;
using Engine;

namespace DataManagement;

/// <summary>The wallet: one balance of each kind. Whoever changes one saves it.</summary>
[Serializable]
public class CurrencyDataManager : DataManager<CurrencyDataManager>
{
    public Dictionary<Type, Currency> Currencies = new()
    {
        [typeof(Currency.Gold)] = new Currency.Gold(0),
        [typeof(Currency.Cristal)] = new Currency.Cristal(200),
        [typeof(Currency.Live)] = new Currency.Live(Currency.Live.DEFAULT_MAX_LIVE_COUNT),
    };

    public CurrencyDataManager() { }
    public CurrencyDataManager(FieldDataRepository repository) : base(repository) { }

    /// <summary>The balance of that kind, made when it is first asked for; null for a type that is none.</summary>
    public Currency GetCurrency(Type type)
    {
        if (Currencies.TryGetValue(type, out var currency))
            return currency;
        if (!type.IsSubclassOf(typeof(Currency)))
        {
            EngineLog.Error($"Type {type.Name} is not subclass of Currency");
            return null;
        }
        return Currencies[type] = (Currency)Activator.CreateInstance(type);
    }

    public T GetCurrency<T>() where T : Currency => (T)GetCurrency(typeof(T));

    public int GetCurrencyCount(Type type) => GetCurrency(type)?.Count ?? -1;
    public int GetCurrencyCount<T>() where T : Currency => GetCurrencyCount(typeof(T));

    public override int[] ComparstionValues() => [Currencies.Count];

    internal override void OnGivenBack()
    {
        foreach (var balance in Currencies.Values)
            balance.TellCount();
    }

    public bool CheckProduct(ProductBase product) => Check(product, GetCurrency(product.CurrencyType).CanSpend(product.Price));

    /// <param name="product">What the player wants to buy.</param>
    /// <param name="invalidTrade">What to say when the balance is too low.</param>
    public bool CheckProduct(ProductBase product, string invalidTrade) =>
        Check(product, GetCurrency(product.CurrencyType).CanSpend(product.Price, invalidTrade));

    public bool BuyProduct(ProductBase product, CurrencySpendArgs spendArgs) => BuyProduct(product, GetCurrency(product.CurrencyType), spendArgs);

    public bool BuyProduct(ProductBase product, Currency currency, CurrencySpendArgs spendArgs)
    {
        if (!currency.Spend(product.Price, spendArgs))
            return false;
        product.BuyProduct();
        return true;
    }

    /// <summary>Takes the price from another balance than the product's own.</summary>
    public bool BuyProduct<T>(ProductBase product, CurrencySpendArgs spendArgs) where T : Currency => BuyProduct(product, GetCurrency<T>(), spendArgs);

    static bool Check(ProductBase product, bool isAffordable)
    {
        if (isAffordable)
            product.CheckProduct();
        return isAffordable;
    }
}
