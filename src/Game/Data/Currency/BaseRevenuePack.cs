/*
 * Holds an amount that grows through Earn and is handed out once by CollectRevenue, which tells
 * its listeners but leaves it to the caller to add the amount to a balance. Changes go through the
 * virtual Revenue property, so a limited pack can cap them by overriding the setter alone.
 */
using System;
using Game.Foundation;

/// <summary>Gathers an amount of some balance, to be collected once.</summary>
public abstract class BaseRevenuePack(int count)
{
    int m_Revenue = count;
    bool m_RevenueHasCollected;

    public event Action<int> OnRevenueCountChange;
    public event Action OnRevenueCollected;

    public abstract Type CurrencyType { get; }

    public virtual int Revenue
    {
        get => m_Revenue;
        set
        {
            if (value == m_Revenue)
                return;
            // Stored before the event, so listeners that read Revenue see the new amount.
            m_Revenue = value;
            RaiseRevenueCountCallback(value);
        }
    }

    public void RaiseRevenueCountCallback(int count) => OnRevenueCountChange.Tell(count);

    /// <summary>
    /// A negative count adds nothing, so earning can't lower the amount.
    /// </summary>
    public void Earn(int count) => Revenue = Currency.Sum(Revenue, Math.Max(0, count));

    /// <summary>False with 0 once it was collected.</summary>
    public bool CollectRevenue(out int revenue)
    {
        revenue = m_RevenueHasCollected ? 0 : m_Revenue;
        if (m_RevenueHasCollected)
            return false;
        // Set before the event: a listener that collects again gets false and 0. The amount itself
        // isn't cleared, so Revenue still shows it afterwards.
        m_RevenueHasCollected = true;
        OnRevenueCollected.Tell();
        return true;
    }
}

public class RevenuePack<T>(int count) : BaseRevenuePack(count) where T : Currency
{
    public override Type CurrencyType => typeof(T);
}

/// <summary>Holds no more than its capacity.</summary>
public abstract class LimitedRevenuePack(int capacity, int count) : BaseRevenuePack(count)
{
    public event Action<int> OnCapacityLimitReached;

    public override int Revenue
    {
        set
        {
            // A full pack ignores further changes, lower values included, so the limit isn't told
            // again.
            if (value == Revenue || Revenue == capacity)
                return;
            // With a capacity of 100 and 80 held, Earn(50) asks for 130: listeners hear 100 while
            // Revenue still reads 80, then 100 is stored.
            if (value >= capacity)
                OnCapacityLimitReached.Tell(capacity);
            base.Revenue = Math.Min(capacity, value);
        }
    }
}
