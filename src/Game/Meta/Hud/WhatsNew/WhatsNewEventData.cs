using System;
using System.Collections.Generic;

namespace DataManagement;

/// <summary>The versions for whose news the player has taken the reward.</summary>
[Serializable]
public class WhatsNewEventData : EventData
{
    List<string> m_VersionEarnedRewardList = [];

    public void AddVersion(string version) => m_VersionEarnedRewardList.Add(version);
    public bool IsVersionRewardClaimed(string version) => m_VersionEarnedRewardList.Contains(version);
}
