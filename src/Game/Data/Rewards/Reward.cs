using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using Engine;

namespace Rewards;

public interface IRewardPreviewInfo : IGameContent;

/// <summary>The text is the key of a kind of reward.</summary>
public sealed class RewardKeyAttribute : FieldNoteAttribute
{
    public override string FaultIn(object value, World world) =>
        value is string { Length: > 0 } key && !Reward.GetRewardType(key, out _) ? $"there is no reward \"{key}\"" : null;
}

/// <summary>One thing that the player can be given, with its count. Its kind is known by a key: the name of its class without "Reward".</summary>
public abstract partial class Reward : Record, IRewardPreviewInfo
{
    static readonly Type[] kinds = [.. typeof(Reward).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Reward)))];
    static readonly Dictionary<string, Type> kindsByKey = kinds.DistinctBy(TypeToKey).ToDictionary(TypeToKey);

    public Sprite m_Icon;

    /// <summary>Seconds, for what lasts a time.</summary>
    public int m_Count;

    public string m_RewardName;

    public static IReadOnlyList<Type> RewardsTypes => kinds;
    public static IEnumerable<string> RewardsNames => kinds.Select(kind => kind.Name);
    public static IEnumerable<string> RewardsKeys => kindsByKey.Keys;

    public virtual string Key => TypeToKey(GetType());
    public virtual Sprite Icon => m_Icon;
    public virtual int Count { get => m_Count; set => m_Count = value; }

    /// <summary>How many icons stand for it.</summary>
    public virtual int VisualRewardsCount => m_Count;

    public string RewardName => string.IsNullOrEmpty(m_RewardName) ? m_RewardName = GetType().Name : m_RewardName;

    /// <summary>The element of the screen that shows what it adds to; empty for none.</summary>
    public virtual string GetInterfaceKey() => "";

    public virtual string GetCountLabel() => m_Count < 2 ? "" : CountText;

    protected string CountText => m_Count.ToString(CultureInfo.InvariantCulture);

    /// <summary>Gives it to the player. Whoever calls saves.</summary>
    public abstract void EarnTheReward(CurrencyEarnArgs args);

    /// <summary>The same, but the counters wait for <see cref="UpdateViewCount"/>.</summary>
    public virtual void EarnWithoutUpdate(CurrencyEarnArgs args) => EarnTheReward(args);

    public virtual void UpdateViewCount() { }

    /// <summary>Takes it back.</summary>
    public virtual void Revoke() { }

    public virtual Reward Clone() => Create(GetType(), m_Icon, m_Count);

    /// <summary>Unlike a clone, it keeps all that its kind was set up with.</summary>
    public Reward WithCount(int count)
    {
        var copy = (Reward)MemberwiseClone();
        copy.m_Count = count;
        return copy;
    }

    /// <summary>Takes in the count of a reward of the same kind. False for another kind.</summary>
    public bool Merge(Reward other)
    {
        if (other.GetType() != GetType())
            return false;
        m_Count = Currency.Sum(m_Count, other.m_Count);
        return true;
    }

    /// <summary>Null for a type that is no kind of reward.</summary>
    public static Reward Create(Type type, Sprite icon, int count)
    {
        if (Array.IndexOf(kinds, type) < 0)
            return null;
        var made = (Reward)Activator.CreateInstance(type);
        (made.m_Icon, made.m_Count) = (icon, count);
        return made;
    }

    public static T Create<T>(Sprite icon, int count) where T : Reward => (T)Create(typeof(T), icon, count);

    public static bool GetRewardType(string key, out Type type)
    {
        type = null;
        return key is not null && kindsByKey.TryGetValue(key, out type);
    }

    public static string TypeToKey<T>() where T : Reward => TypeToKey(typeof(T));
    public static string TypeToKey(Type type) => KeyRegex().Match(type.Name).Groups["key"].Value;

    [GeneratedRegex(@"^(?>Rewards\.)?(?<key>.+)Reward$")]
    private static partial Regex KeyRegex();
}
