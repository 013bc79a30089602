using System;
using Game.Foundation;

/// <summary>Something to buy for a balance of the player.</summary>
[Serializable]
public abstract class ProductBase
{
    public int m_Price;
    public bool m_ProductIsBought;

    [NonSerialized] public Action<ProductBase> OnBuyProduct;
    [NonSerialized] public Action<ProductBase> OnCheckProduct;

    protected ProductBase() { }
    protected ProductBase(int price, bool productIsBought) => (m_Price, m_ProductIsBought) = (price, productIsBought);

    public int Price => m_Price;
    public bool ProductIsBought => m_ProductIsBought;

    /// <summary>It can be bought again and again.</summary>
    public virtual bool Repurchased => false;

    public abstract Type CurrencyType { get; }

    public abstract string GetLocalizedProductName();
    public abstract string GetProductKey();

    public virtual void CheckProduct() => OnCheckProduct.Tell(this);

    public virtual void BuyProduct()
    {
        if (!Repurchased)
            m_ProductIsBought = true;
        OnBuyProduct.Tell(this);
    }

    public void SellProduct() => m_ProductIsBought = false;
    public void SetProductState(bool productIsBought) => m_ProductIsBought = productIsBought;

    public override string ToString() =>
        $"[Product: ProductName={GetLocalizedProductName()}, ProductIsBought={ProductIsBought}, Price={Price}, Repurchased={Repurchased}]";
}

[Serializable]
public abstract class Product<T> : ProductBase where T : Currency
{
    protected Product() { }
    protected Product(int price, bool productIsBought) : base(price, productIsBought) { }

    public override Type CurrencyType => typeof(T);
}

[Serializable]
public class SimpleProduct<T> : Product<T> where T : Currency
{
    public SimpleProduct() { }
    public SimpleProduct(int price, bool productIsBought) : base(price, productIsBought) { }

    public override string GetLocalizedProductName() => $"Simple {typeof(T).Name} Product";
    public override string GetProductKey() => "none";
}

[Serializable]
public class GoldProduct : SimpleProduct<Currency.Gold>
{
    public GoldProduct() { }
    public GoldProduct(int price, bool productIsBought) : base(price, productIsBought) { }
}

[Serializable]
public class CrystalProduct : SimpleProduct<Currency.Cristal>
{
    public CrystalProduct() { }
    public CrystalProduct(int price, bool productIsBought) : base(price, productIsBought) { }
}
