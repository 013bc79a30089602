/*
 * Base classes for selling: ShopBehavior reads a list of products, ProductBehavior ties itself to
 * a single one, and the product classes supply name, key and currency. A ProductBehavior hears of
 * a purchase only once its Product property has been read, since the getter is what attaches
 * OnProductBuy.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Game.Ui;

/// <summary>Offers a list of products.</summary>
public abstract class ShopBehavior<TProduct, TCurrency> : InitializableBehavior where TProduct : Product<TCurrency> where TCurrency : Currency
{
    public List<TProduct> m_Products = [];

    public TProduct[] Products => [.. m_Products];
    /// <summary>
    /// Also true for an empty list.
    /// </summary>
    public bool IsFirstPurchise => !m_Products.Exists(product => product.ProductIsBought);

    /// <summary>Nothing outside the list.</summary>
    public TProduct GetProduct(int i) => m_Products.ElementAtOrDefault(i);
}

/// <summary>Offers one product, and is the only one to hear that it was bought.</summary>
public abstract class ProductBehavior<TProduct, TCurrency> : Component where TProduct : Product<TCurrency> where TCurrency : Currency
{
    public TProduct m_Product;

    public TProduct Product
    {
        get
        {
            // Assigns rather than adds, so handlers of others are dropped, and a second behaviour
            // reading the same product takes it over. If this object is among the handlers
            // already, the list stays as it is.
            if (m_Product.OnBuyProduct?.GetInvocationList().Any(handler => ReferenceEquals(handler.Target, this)) != true)
                m_Product.OnBuyProduct = OnProductBuy;
            return m_Product;
        }
    }

    protected abstract void OnProductBuy(ProductBase product);
}

[Stored]
public abstract class NamedProduct<T> : Product<T> where T : Currency
{
    /// <summary>
    /// Serves as both the displayed name and the key, so renaming a product changes its key too.
    /// </summary>
    public string m_ProductName = "";
    public Sprite m_Sprite;

    public Sprite Sprite => m_Sprite;

    public override string GetLocalizedProductName() => m_ProductName;
    public override string GetProductKey() => m_ProductName;
}

public class BusterProduct : NamedProduct<Currency.Gold>
{
    public override bool Repurchased => true;
}

public class TaskProduct : NamedProduct<Currency.Cristal>
{
    public TaskProduct() => m_Price = 1;
}
