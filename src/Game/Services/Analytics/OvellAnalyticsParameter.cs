using System;

namespace Plugins;

/// <summary>One parameter of an event that is kept until it can be sent.</summary>
[Serializable]
public struct OvellAnalyticsParameter
{
    public string key;
    public string value;

    public readonly string Key => key;
    public readonly string Value => value;
}
