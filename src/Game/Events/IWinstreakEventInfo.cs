using System.Collections.Generic;

namespace Game.Events;

/// <summary>The settings of a win streak.</summary>
public interface IWinstreakEventInfo
{
    string Skin { get; }

    /// <summary>What a streak of that length gives: counts by the keys of rewards.</summary>
    Dictionary<int, Dictionary<string, int>> Stages { get; }
}
