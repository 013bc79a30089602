using System.Collections.Generic;
using System.Text.Json.Serialization;
using Game.Services;
using Rewards;

namespace Velmora.RefundSpecialCurrency;

public interface IRefundSpecialCurrencyInfo : ILiveOpsParams
{
    List<RefundSpecialElementInfo> RefundList { get; }

    bool Enabled();
}

/// <summary>What the coins are worth that were left when a special room's time ran out.</summary>
public class RefundSpecialCurrencyInfo : IRefundSpecialCurrencyInfo
{
    [JsonPropertyName("enabled")] public bool m_Enabled;

    /// <summary>The first range that holds the amount counts.</summary>
    [JsonPropertyName("refunds")] public List<RefundSpecialElementInfo> m_RefundList;

    [JsonIgnore] public List<RefundSpecialElementInfo> RefundList => m_RefundList;

    public bool Enabled() => m_Enabled;
    public bool Validate() => m_RefundList is { Count: > 0 };
}

/// <summary>A range of amounts, both ends included.</summary>
public class RefundSpecialElementInfo
{
    [JsonPropertyName("min_value")] public int m_MinValue;
    [JsonPropertyName("max_value")] public int m_MaxValue;
    [JsonPropertyName("rewards")] public SerializableRewardCollection m_RewardList;
}
