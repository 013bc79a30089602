using System;
using System.Collections.Generic;
using System.Linq;
using Game.Foundation;

/// <summary>A balance of the player; its type says what of. The counters may show an older count until rewards have flown to them.</summary>
[Serializable]
public partial class Currency : ICurrency
{
    static Type[] types;

    int m_Count;
    int? m_Capacity;
    string m_CurrencyName;

    /// <summary>What the counters go on showing while something flies to them.</summary>
    [NonSerialized] int? viewedCount;

    History m_History;

    public Currency(int count, int? capacity)
    {
        m_History = new History(0, true);
        m_Count = count;
        m_Capacity = capacity;
    }

    public Currency() : this(0, null) { }
    public Currency(int count) : this(count, null) { }

    /// <summary>The count shown before and now.</summary>
    [field: NonSerialized] public event Action<int, int> OnCurrencyCountChange;

    /// <summary>A spend was refused: the amount, and what to say.</summary>
    [field: NonSerialized] public event Action<int, string> OnInvalidTrade;

    [field: NonSerialized] public event Action<int, CurrencyEarnArgs> OnPreEarn;
    [field: NonSerialized] public event Action<int, CurrencyEarnArgs> OnAfterEarn;
    [field: NonSerialized] public event Action<int, CurrencySpendArgs> OnPreSpend;
    [field: NonSerialized] public event Action<int, CurrencySpendArgs> OnAfterSpend;

    /// <summary>Every kind of balance in the game.</summary>
    public static IReadOnlyList<Type> CurrenciesTypes => types ??= [.. typeof(Currency).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Currency)))];

    public static IEnumerable<string> CurrenciesNames => CurrenciesTypes.Select(type => type.Name);

    /// <summary>The kind of that name without its namespace, or null.</summary>
    public static Type GetCurrencyType(string name) => CurrenciesTypes.FirstOrDefault(type => type.Name == name);

    public string CurrencyName => string.IsNullOrEmpty(m_CurrencyName) ? m_CurrencyName = GetType().Name : m_CurrencyName;

    public virtual string CurrencyLocalizedName() => CurrencyName;

    public virtual int Count
    {
        get => m_Count;
        set
        {
            if (value == m_Count)
                return;
            var shown = viewedCount ?? m_Count;
            m_Count = GetCapacityValue(value, m_Capacity);
            viewedCount = null;
            OnCurrencyCountChange.Tell(shown, m_Count);
        }
    }

    public int ViewedCount => viewedCount ?? Count;
    public bool CounterWaits => viewedCount is not null;

    public int? Capacity => m_Capacity;

    public History Operations => m_History ??= new History(Count, false);

    public static int GetCapacityValue(int value, int? capacity) => Math.Min(Math.Max(0, value), capacity ?? int.MaxValue);
    public int GetCapacityValue(int? capacity) => GetCapacityValue(Count, capacity);

    public bool IsFilledOut() => m_Capacity == m_Count;

    /// <summary>Lets the counters catch up.</summary>
    public void UpdateViewedCount()
    {
        var shown = viewedCount ?? m_Count;
        viewedCount = null;
        OnCurrencyCountChange.Tell(shown, m_Count);
    }

    /// <summary>For counters that may show another one.</summary>
    internal void TellCount() => OnCurrencyCountChange.Tell(Count, Count);

    public virtual void SetCount(int count)
    {
        Count = count;
        Operations.AddOperation<History.SetCount>(count);
    }

    public virtual void Earn(int amount, CurrencyEarnArgs args) => Earn(amount, args, true);

    /// <param name="amount">Less than 0 counts as 0.</param>
    /// <param name="args">Why it is earned.</param>
    /// <param name="sendCallback">False leaves the counters as they are, until <see cref="UpdateViewedCount"/>.</param>
    public virtual void Earn(int amount, CurrencyEarnArgs args, bool sendCallback)
    {
        amount = Math.Max(0, amount);
        OnPreEarn.Tell(amount, args);
        if (sendCallback)
        {
            Count = Sum(Count, amount);
        }
        else
        {
            // Others may be on their way still.
            viewedCount ??= m_Count;
            m_Count = Sum(m_Count, amount);
        }
        OnAfterEarn.Tell(amount, args);
        Operations.AddOperation<History.Earn>(amount);
    }

    /// <summary>False when the balance is too low; it then stays.</summary>
    public virtual bool Spend(int amount, CurrencySpendArgs args)
    {
        amount = Math.Max(0, amount);
        if (!CanSpend(amount, args.InvalidTrade))
            return false;
        OnPreSpend.Tell(amount, args);
        Take(amount);
        OnAfterSpend.Tell(amount, args);
        Operations.AddOperation<History.Spend>(amount);
        return true;
    }

    private protected virtual void Take(int amount) => Count -= amount;

    public virtual bool SpendAll(CurrencySpendArgs args)
    {
        var isSpent = CanSpend() && Spend(Count, args);
        Operations.AddOperation<History.SpendAll>(Count, !isSpent);
        return isSpent;
    }

    public virtual bool CanSpend() => CanSpend(1);

    public bool CanSpend(int amount)
    {
        amount = Math.Max(0, amount);
        Operations.AddOperation<History.CanSpend>(amount);
        return Count >= amount;
    }

    /// <summary>Tells those who listen when the balance is too low.</summary>
    public bool CanSpend(int amount, string invalidTradeMessage)
    {
        if (CanSpend(amount))
            return true;
        OnInvalidTrade.Tell(amount, invalidTradeMessage);
        Operations.AddOperation<History.Spend>(amount, true);
        return false;
    }

    public override string ToString() => $"[Currency {GetType().Name}: Count={Count}]";

    /// <summary>What is full stays so: it must not turn into a debt.</summary>
    internal static int Sum(int count, int amount) => (int)Math.Min((long)count + amount, int.MaxValue);
}
