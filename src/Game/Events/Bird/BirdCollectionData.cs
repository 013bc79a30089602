using System;
using System.Collections.Generic;

namespace Velmora.BirdCollect;

/// <summary>What the bird has brought of one collection.</summary>
[Serializable]
public class BirdCollectionData
{
    string m_CollectionName;

    /// <summary>How many of each thing the player has; 0 for one that was there once.</summary>
    Dictionary<string, int> m_CollectionData = [];

    int m_CollectionRewardedData;

    public BirdCollectionData() { }

    public BirdCollectionData(string collectionName, string openElement)
    {
        m_CollectionName = collectionName;
        m_CollectionData.Add(openElement, 0);
    }

    public string CollectionName { get => m_CollectionName; set => m_CollectionName = value; }
    public Dictionary<string, int> CollectionData { get => m_CollectionData; set => m_CollectionData = value; }

    /// <summary>How often its reward was taken.</summary>
    public int CollectionRewardedData { get => m_CollectionRewardedData; set => m_CollectionRewardedData = value; }
}
