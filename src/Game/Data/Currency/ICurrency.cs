/// <summary>One balance of the player.</summary>
public interface ICurrency
{
    int Count { get; }

    /// <summary>The most that the balance can hold; nothing for no limit.</summary>
    int? Capacity { get; }

    void SetCount(int count);
    void Earn(int amount, CurrencyEarnArgs args);
    bool SpendAll(CurrencySpendArgs args);
    bool Spend(int amount, CurrencySpendArgs args);
    bool CanSpend();
    bool CanSpend(int amount);
}
