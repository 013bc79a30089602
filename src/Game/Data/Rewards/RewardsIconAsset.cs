using System.Collections.Generic;
using Engine;

namespace Rewards;

public class RewardsIconDictionary : Dictionary<string, Sprite>;

/// <summary>The pictures of rewards by the keys of their kinds.</summary>
public class RewardsIconAsset : Record
{
    static RewardsIconAsset m_Instance;

    public RewardsIconDictionary m_Dictionary = [];

    static RewardsIconAsset() => World.OnNewWorld(() => m_Instance = null);

    public static bool GetInstance(out RewardsIconAsset asset)
    {
        if (m_Instance == null)
            m_Instance = World.Current.Resources.Load<RewardsIconAsset>(nameof(RewardsIconAsset));
        asset = m_Instance;
        return asset != null;
    }

    /// <summary>Null for a kind without a picture, or without the content that holds them.</summary>
    public static Sprite IconOf(string key) => GetInstance(out var asset) ? asset.GetIcon(key) : null;

    public bool TryGetIcon(string key, out Sprite icon) => m_Dictionary.TryGetValue(key, out icon);
    public Sprite GetIcon(string key) => m_Dictionary.GetValueOrDefault(key);
}
