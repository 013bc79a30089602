using Engine;

namespace Meta.Hud;

[Stored]
public class LiveProduct : Product<Currency.Cristal>
{
    public string m_ProductName = "";
    public int m_LivesCount = Currency.Live.DEFAULT_MAX_LIVE_COUNT;

    public LiveProduct() { }

    public LiveProduct(string name, int lives, int price) : base(price, productIsBought: false) => (m_ProductName, m_LivesCount) = (name, lives);

    public int LivesCount => m_LivesCount;
    public override bool Repurchased => true;

    public override string GetLocalizedProductName() => m_ProductName;
    public override string GetProductKey() => m_ProductName;
}
